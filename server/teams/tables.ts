import type { TableStep } from '../frame/database.ts';
import { foundResidentTeams } from './resident-teams.ts';

export const teamTables: TableStep[] = [
  `CREATE TABLE teams (
    id TEXT PRIMARY KEY,
    name TEXT NOT NULL,
    name_key TEXT NOT NULL UNIQUE,
    slogan TEXT NOT NULL DEFAULT '',
    club TEXT NOT NULL,
    crest TEXT NOT NULL,
    door TEXT NOT NULL,
    min_level INTEGER NOT NULL DEFAULT 1,
    min_league INTEGER NOT NULL DEFAULT 1,
    residents INTEGER UNIQUE,
    handed_over_at INTEGER NOT NULL DEFAULT 0,
    medals INTEGER NOT NULL DEFAULT 0,
    medals_week TEXT
  ) STRICT;
  CREATE TABLE team_members (
    player TEXT PRIMARY KEY REFERENCES players,
    team TEXT NOT NULL REFERENCES teams,
    role TEXT NOT NULL,
    joined_at INTEGER NOT NULL
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX members_of_team ON team_members (team);
  CREATE TABLE team_requests (
    player TEXT NOT NULL REFERENCES players,
    team TEXT NOT NULL REFERENCES teams,
    fee INTEGER NOT NULL,
    at INTEGER NOT NULL,
    PRIMARY KEY (player, team)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX requests_to_team ON team_requests (team);
  CREATE INDEX team_requests_by_age ON team_requests (at);
  CREATE TABLE team_invites (
    player TEXT NOT NULL REFERENCES players,
    team TEXT NOT NULL REFERENCES teams,
    sender TEXT NOT NULL REFERENCES players,
    PRIMARY KEY (player, team)
  ) STRICT, WITHOUT ROWID;
  CREATE TABLE team_cooldowns (player TEXT PRIMARY KEY REFERENCES players, until INTEGER NOT NULL) STRICT, WITHOUT ROWID;
  CREATE TABLE chest_points (
    week TEXT NOT NULL,
    team TEXT NOT NULL,
    player TEXT NOT NULL REFERENCES players,
    points INTEGER NOT NULL,
    PRIMARY KEY (week, team, player)
  ) STRICT, WITHOUT ROWID`,
  foundResidentTeams,
  `CREATE TABLE medals_left (
    team TEXT NOT NULL REFERENCES teams ON DELETE CASCADE,
    week TEXT NOT NULL,
    player TEXT NOT NULL REFERENCES players,
    medals INTEGER NOT NULL,
    PRIMARY KEY (team, week, player)
  ) STRICT, WITHOUT ROWID`,
  `CREATE TABLE old_teams (
    name_key TEXT PRIMARY KEY,
    team TEXT NOT NULL REFERENCES teams ON DELETE CASCADE
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX old_teams_by_team ON old_teams (team)`,
];
