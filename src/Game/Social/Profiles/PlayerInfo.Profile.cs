namespace Ironvale.Game;

/// <summary>The statistics shown on profile screens.</summary>
public sealed partial class PlayerInfo
{
    private const int MOST_IN_LINE = 4;

    private readonly List<PlayerStat> m_Stats = [];

    [Authored] public PlayerStat? TemplateStat { get; private set; }
    [Authored] public Transform? StatContainer { get; private set; }
    [Authored] public SceneObject? StatsPanel { get; private set; }
    [Authored] public SceneObject? AllianceButton { get; private set; }
    [Authored] public SceneObject? ChangeFactionPopup { get; private set; }

    /// <summary>Further parts that only apply to the local player, like the tabs and the faction button.</summary>
    [Authored] public SceneObject[] OwnControls { get; private set; } = [];

    /// <summary>Shows a player of whom nothing is known until their statistics arrive. The local player's controls are hidden.</summary>
    public void ShowPlayer(string playerID, int faction)
    {
        PlayerID = playerID;
        m_Faction = faction;
        ShowOwnControls(false);
        ProfilePanel?.Active = false;
    }

    public void ShowLoading()
    {
        StatsPanel?.Active = false;
        UnitsPanel?.Active = false;
        NoSquadHint?.Active = false;
        LoadingPanel?.Active = true;
    }

    /// <summary>Drops a response that arrives when the profile shows another player.</summary>
    public void InitStats(Func<PlayerStatRequestResponse, bool>? onRequestStats)
    {
        string asked = PlayerID;
        if (onRequestStats != null)
            ServerInterface.RequestStats(asked, m_Faction, response => PlayerID != asked || onRequestStats(response));
    }

    /// <summary>The favourite card is given as an id; its name is only shown if the local player owns it too.</summary>
    public void AddUserStat(PlayerStat.PlayerStats stat, int value, int position)
    {
        string text = stat == PlayerStat.PlayerStats.MostUsed
            ? LocUtil.Localize(Wallet.GetRosterItem(value)?.GetSquadData().m_TextName ?? "Text_NONAPPLICABLE")
            : Core.Util.FormatNumber(value);
        CreateStatObject(stat, text, position);
    }

    /// <summary>Rows are reused.</summary>
    public void CreateStatObject(PlayerStat.PlayerStats stat, string value, int position)
    {
        if (position >= m_Stats.Count)
            m_Stats.Add(World.Copy(TemplateStat!, StatContainer));
        PlayerStat row = m_Stats[Math.Min(position, m_Stats.Count - 1)];
        row.Init(stat, value);
        row.Object.Active = true;
    }

    /// <summary>Fills the width with the statistics, in two lines if there are many, and hides those that only the last player had.</summary>
    public void FitStats(int count)
    {
        foreach (PlayerStat stat in m_Stats.Skip(count))
            stat.Object.Active = false;
        Grid grid = StatContainer!.Get<Grid>()!;
        grid.Columns = Math.Max(1, count > MOST_IN_LINE ? (count + 1) / 2 : count);
        float room = ((RectTransform)StatContainer!).Size.X - (grid.Spacing.X * (grid.Columns - 1));
        grid.Cell = grid.Cell with { X = room / grid.Columns };
    }

    private void ShowOwnControls(bool shown)
    {
        foreach (SceneObject? control in (SceneObject?[])[Tabs, FactionButton, .. OwnControls])
            control?.Active = shown;
    }
}
