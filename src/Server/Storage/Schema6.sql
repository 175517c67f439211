-- The order of the leaderboards, so that a page or a rank costs no sorting.
create index if not exists event_board on event_score (instance, track, points desc, updated, userid);
