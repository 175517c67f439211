namespace Ironvale.Game;

/// <summary>The team of a unit, which may change sides for a while.</summary>
public sealed class Allegiance
{
    private const int NO_CHANGE = -1;

    private readonly TeamChange[] m_TeamChanges = new TeamChange[3];
    private Team m_InitTeam;
    private Team m_CurrentTeam;
    private int m_ChangeID;

    public void Initialize(Team team)
    {
        m_InitTeam = m_CurrentTeam = team;
        Array.Clear(m_TeamChanges);
    }

    public Team GetInitialTeam() => m_InitTeam;

    public Team GetCurrentTeam() => m_CurrentTeam;

    /// <returns>What ends the change again, or -1 when too many are under way.</returns>
    public int StartChange(Team team)
    {
        int free = Array.FindIndex(m_TeamChanges, static change => !change.IsValid);
        if (free < 0)
        {
            Log.Error("Allegiance.ChangeTeam() No valid team changes left");
            return NO_CHANGE;
        }

        m_TeamChanges[free] = new TeamChange(++m_ChangeID, team);
        m_CurrentTeam = team;
        return m_ChangeID;
    }

    /// <summary>The latest change that still holds decides.</summary>
    public void EndChange(int changeID)
    {
        int ended = Array.FindIndex(m_TeamChanges, change => change.IsValid && change.ID == changeID);
        if (ended >= 0)
            m_TeamChanges[ended] = default;
        Team latest = m_TeamChanges.MaxBy(static change => change.ID).Team;
        m_CurrentTeam = latest == Team.None ? m_InitTeam : latest;
    }

    private readonly record struct TeamChange(int ID, Team Team)
    {
        public bool IsValid => ID != 0;
    }
}
