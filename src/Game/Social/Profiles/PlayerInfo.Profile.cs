using System.Globalization;

namespace Ironvale.Game;

/// <summary>The statistics shown on profile screens.</summary>
public sealed partial class PlayerInfo
{
    private readonly List<PlayerStat> m_Stats = [];

    [Authored] public PlayerStat? TemplateStat { get; private set; }
    [Authored] public Transform? StatContainer { get; private set; }

    public void InitStats(Func<ServerInterface.PlayerStatRequestResponse, bool>? onRequestStats)
    {
        if (onRequestStats != null)
            ServerInterface.RequestStats(PlayerID, m_Faction, onRequestStats);
    }

    /// <summary>The favourite card is given as an id; its name is only shown if the local player owns it too.</summary>
    public void AddUserStat(PlayerStat.PlayerStats stat, int value)
    {
        string text = value.ToString(CultureInfo.InvariantCulture);
        if (stat == PlayerStat.PlayerStats.MostUsed)
            text = LocUtil.Localize(Wallet.GetUnitRoster().SafeGet(value)?.GetData().m_TextName ?? "Text_NONAPPLICABLE");
        CreateStatObject(stat, text, (int)stat);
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
}
