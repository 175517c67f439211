namespace Ironvale.Server;

/// <summary>
/// Runs the simulated members of alliances. An alliance only moves on when one of its real members is there to see it, and then catches
/// up with the time since.
/// </summary>
internal sealed class AllianceLife(
    Population population, AllianceFounders founders, JoinRequests joinRequests, CrewChanges changes, CrewCards cards, CrewChat chat,
    ServerOptions options) : IWorldActivity
{
    /// <summary>Replies in the chat need a finer beat than the rest of the world.</summary>
    public int Interval => 5;

    public void Tick(Transaction data, long now)
    {
        if (options.IsPopulated && data.Change("insert or ignore into meta values ('alliances founded', @now)", new { now }) > 0)
        {
            population.Tick(data, now);
            founders.Found(data, now);
        }

        joinRequests.AnswerForSimulatedLeaders(data, now);
    }

    public void TickPlayer(Request request) => Advance(request, request.Player.AllianceId);

    public void LogIn(Request request, long lastSeen)
    {
        joinRequests.AnswerForSimulatedLeaders(request.Data, request.Now);
        Advance(request, request.Player.AllianceId ?? JoinRequests.FindAccepted(request.Data, request.Player));
    }

    /// <summary>Also called for a player who is about to join, so that they find a history and requests.</summary>
    public void Advance(Request request, int? id)
    {
        if (id == null)
            return;
        Agenda.Change(request.Data, id.Value, agenda =>
        {
            var crew = new Crew(request, AllianceRecords.Find(request.Data, id.Value)!, agenda);
            changes.ReplaceAbsentLeader(crew);
            changes.Advance(crew);
            cards.Advance(crew);
            chat.Advance(crew);
        });
    }
}
