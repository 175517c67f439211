namespace Ironvale.Game.Developer;

/// <summary>Watches a battle until it is decided, and notes what goes wrong.</summary>
public abstract class BattleAudit : Behaviour
{
    private readonly HashSet<string> m_Faults = [];
    private readonly Dictionary<(object Thing, string State), double> m_Since = [];
    private bool m_IsOver;

    public IReadOnlyCollection<string> Faults => m_Faults;

    protected sealed override void AfterFrame()
    {
        if (m_IsOver || !UnitManager.Exists() || VictoryConditions.Get() is not { } victory)
            return;
        m_IsOver = victory.Ending != BattleEnding.None;
        if (m_IsOver)
            CheckResult();
        else
            CheckFrame();
    }

    protected abstract void CheckFrame();

    /// <summary>Called once, in the last frame.</summary>
    protected virtual void CheckResult()
    {
    }

    protected void Note(string fault) => m_Faults.Add(fault);

    /// <summary>Call it for every frame.</summary>
    /// <returns>True once the thing has been in that state for longer than so many seconds.</returns>
    protected bool Lasts(object thing, string state, bool isNow, double seconds)
    {
        if (isNow)
            return !m_Since.TryAdd((thing, state), Time.Now) && Time.Now - m_Since[(thing, state)] > seconds;
        m_Since.Remove((thing, state));
        return false;
    }
}
