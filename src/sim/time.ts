/**
 * Ball time is always a tick count times this constant, never a running sum, so that every device and the
 * server get the same floating-point numbers.
 */
export const simTickSeconds = 1 / 120;

/** After woodwork a tick is flown in four quarters. */
export const subStepSeconds = simTickSeconds / 4;

/** No kick goes on longer than this. */
export const decisionLimitSeconds = 5;

/** How long a ball is flown on after its outcome, for rebounds, net and bounces. */
export const finishAfterSeconds = 2;
