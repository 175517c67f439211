-- What the simulated members of an alliance will do next, as JSON.
alter table alliance add column agenda text not null default '{}';
