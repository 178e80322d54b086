const mark = (drawing: string) =>
  `<svg class="ui-coin" viewBox="0 0 24 24" aria-hidden="true">${drawing}</svg>`;

/** Gold. */
export const COIN = mark(
  '<circle cx="12" cy="12.9" r="10.4" fill="#a85a00"/>' +
    '<circle cx="12" cy="11.5" r="10.4" fill="#ffbe1a"/>' +
    '<circle cx="12" cy="11.5" r="7.7" fill="#ffd95a" stroke="#ee9100" stroke-width="1.3"/>' +
    '<path transform="translate(-1.8 -1.7) scale(1.15)" d="M11.73 7.44Q12 6.8 12.27 7.44L13.16 9.52Q13.23 9.7 13.43 9.72L15.68 9.92Q16.37 9.98 15.85 10.44L14.15 11.92Q14 12.05 14.04 12.24L14.55 14.44Q14.7 15.12 14.1 14.76L12.17 13.6Q12 13.5 11.83 13.6L9.9 14.76Q9.3 15.12 9.45 14.44L9.96 12.24Q10 12.05 9.85 11.92L8.15 10.44Q7.63 9.98 8.32 9.92L10.57 9.72Q10.77 9.7 10.84 9.52z" fill="#fff3b0" stroke="#b86200" stroke-width="1" stroke-linejoin="round"/>',
);

/** Cash. */
export const CASH = mark(
  '<rect x="1.2" y="6.3" width="21.6" height="13.6" rx="2.6" fill="#0a6a38"/>' +
    '<rect x="1.2" y="4.5" width="21.6" height="13.6" rx="2.6" fill="#23b864"/>' +
    '<rect x="3.4" y="6.7" width="17.2" height="9.2" rx="1.4" fill="#8bf0b0"/>' +
    '<rect x="16.6" y="4.5" width="2.7" height="13.6" fill="#ffc62e"/>' +
    '<circle cx="9.7" cy="11.3" r="3.9" fill="#139150" stroke="#ffc62e" stroke-width="1.1"/>' +
    '<path transform="translate(-.8 -.3)" d="M10.38 9.38Q10.5 9.1 10.62 9.38L11.14 10.58Q11.18 10.67 11.28 10.68L12.58 10.8Q12.88 10.83 12.65 11.03L11.67 11.89Q11.59 11.96 11.62 12.05L11.9 13.33Q11.97 13.62 11.71 13.47L10.59 12.8Q10.5 12.75 10.41 12.8L9.29 13.47Q9.03 13.62 9.1 13.33L9.38 12.05Q9.41 11.96 9.33 11.89L8.35 11.03Q8.12 10.83 8.42 10.8L9.72 10.68Q9.82 10.67 9.86 10.58z" fill="#e9ffd9"/>',
);

export const chipsIconSvg = mark(
  '<circle cx="12" cy="12.9" r="10.4" fill="#b81054"/>' +
    '<circle cx="12" cy="11.4" r="10.4" fill="#e11d6b"/>' +
    '<circle cx="12" cy="11.4" r="8.3" fill="none" stroke="#fff" stroke-width="2.6" stroke-dasharray="2.8 3.65"/>' +
    '<circle cx="12" cy="11.4" r="5.5" fill="#f43f85" stroke="#ffd23a" stroke-width="1"/>' +
    '<path d="M11.88 8.08Q12 7.7 12.12 8.08L12.82 10.23Q12.88 10.42 13.07 10.48L15.22 11.18Q15.6 11.3 15.22 11.42L13.07 12.12Q12.88 12.18 12.82 12.37L12.12 14.52Q12 14.9 11.88 14.52L11.18 12.37Q11.12 12.18 10.93 12.12L8.78 11.42Q8.4 11.3 8.78 11.18L10.93 10.48Q11.12 10.42 11.18 10.23z" fill="#fff"/>',
);

export const couponIconSvg = mark(
  '<path d="M3.5 4.5h17a2.3 2.3 0 0 1 2.3 2.3v2.5a2.8 2.8 0 0 0 0 5.4v2.5a2.3 2.3 0 0 1-2.3 2.3h-17a2.3 2.3 0 0 1-2.3-2.3v-2.5a2.8 2.8 0 0 0 0-5.4V6.8a2.3 2.3 0 0 1 2.3-2.3z" fill="#0284c7"/>' +
    '<path d="M4.3 6.5h15.4a1.2 1.2 0 0 1 1.2 1.2v.9a4.6 4.6 0 0 0 0 6.8v.9a1.2 1.2 0 0 1-1.2 1.2H4.3a1.2 1.2 0 0 1-1.2-1.2v-.9a4.6 4.6 0 0 0 0-6.8v-.9a1.2 1.2 0 0 1 1.2-1.2z" fill="#18c8eb"/>' +
    '<path d="M15.6 7v10" stroke="#e6faff" stroke-width="1.4" stroke-dasharray="1.8 1.5" fill="none"/>' +
    '<path transform="translate(.6 -.2)" d="M8.5 9.06Q8.7 8.6 8.9 9.06L9.63 10.77Q9.67 10.87 9.77 10.87L11.63 11.04Q12.12 11.09 11.75 11.42L10.34 12.64Q10.27 12.71 10.29 12.81L10.71 14.62Q10.82 15.11 10.39 14.86L8.79 13.9Q8.7 13.85 8.61 13.9L7.01 14.86Q6.58 15.11 6.69 14.62L7.11 12.81Q7.13 12.71 7.06 12.64L5.65 11.42Q5.28 11.09 5.77 11.04L7.63 10.87Q7.73 10.87 7.77 10.77z" fill="#ffd43b" stroke="#ffd43b" stroke-width=".8" stroke-linejoin="round"/>',
);
