-- Set once the rewards that a player left behind in a past run have been mailed.
alter table event_score add column settled integer not null default 0;
create index event_score_of_player on event_score (userid, settled);
