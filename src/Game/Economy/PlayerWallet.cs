/*
 * Holds the player's identity and progress and raises events when levels, tiers or the faction
 * change. The wallet registers itself in WhenCreated and is reached through Get(), which can
 * return null. The active side and the user id live in Played, so methods without a faction
 * parameter follow a switch at once. Awarded XP is merely added up, and EachFrame later turns it
 * into levels, whereas SetTrophies raises PvP tiers immediately. Trophies, tiers and pending
 * losses are arrays indexed by faction, which Entry and SetEntry guard against missing arrays and
 * entries.
 */
namespace Ironvale.Game;

/// <summary>The player's state: identity, active faction, progress and possessions.</summary>
public sealed partial class PlayerWallet : Behaviour
{
    private static PlayerWallet? s_Singleton;

    private readonly List<int> m_PvpDestroyedBuildings = [];
    private Dictionary<int, int> m_Keys = [];
    private string m_Name = "";
    private int m_Level;
    private int m_LastLevelClaimed;
    private int m_BraskXP;
    private int m_SkarnXP;
    private int m_BraskAreaLevel;
    private int m_SkarnAreaLevel;
    private int[]? m_PvpTier;
    private int[]? m_Trophies = new int[2];
    private readonly int[] m_PendingInvasionTrophyLoss = new int[2];

    /// <summary>
    /// Static members don't go away with a wallet object, so the reset has to drop the reference
    /// and the listeners; otherwise old handlers would still be called.
    /// </summary>
    static PlayerWallet() => Host.OnReset(static () =>
    {
        s_Singleton = null;
        OnPlayerLevelUp = null;
        OnPvpTierLevelUp = null;
        OnFactionChanged = null;
    });

    /// <summary>Raised once for every level gained.</summary>
    public static event Action? OnPlayerLevelUp;

    /// <summary>Raised once for every tier gained.</summary>
    public static event Action? OnPvpTierLevelUp;

    public static event Action<Faction>? OnFactionChanged;

    /// <summary>
    /// The active faction's index in the arrays. It needs no check by callers of Entry and
    /// SetEntry, since both refuse an index outside the array.
    /// </summary>
    private int Side => (int)Played.Side - 1;

    public static PlayerWallet? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public string GetUserID() => Played.UserID;

    public bool HasUserID() => Played.UserID.Length > 0;

    public string GetPlayerName() => m_Name;

    public void SetPlayerName(string name)
    {
        m_Name = name;
        AccountsManager.SetBraskPlayerName(name);
    }

    public Faction GetPlayerFaction() => Played.Side;

    /// <summary>Only an actual change is sent to the server; listeners are notified on every call.</summary>
    public void SetPlayerFaction(Faction faction)
    {
        // The side changes before the server call and the event, so listeners that read it see the
        // new one. None is not stored, but listeners still receive it as the argument.
        if (faction != Faction.None && faction != Played.Side)
        {
            Played.Side = faction;
            ServerInterface.SwitchCurrentFaction(faction);
            NewsManager.Fetch();
        }

        BraskAnalyticsManager.Instance?.FactionChangeAnalytics();
        OnFactionChanged?.Invoke(faction);
    }

    public int GetPlayerLevel() => m_Level;

    public int GetLastLevelClaimed() => m_LastLevelClaimed;

    public void SetLastLevelClaimed(int level) => m_LastLevelClaimed = level;

    public int GetXP() => GetXP(Played.Side);

    public int GetXP(Faction faction) => faction == Faction.Brask ? m_BraskXP : m_SkarnXP;

    public int GetOtherFactionXP() => GetXP(Played.Side == Faction.Brask ? Faction.Skarn : Faction.Brask);

    /// <summary>Both factions share the level; the one with more XP determines it.</summary>
    public int GetLevelXP() => Math.Max(m_BraskXP, m_SkarnXP);

    /// <summary>Level-ups are processed in the next frame.</summary>
    public void AwardXP(int xp) => AwardXP(xp, Played.Side);

    /// <summary>
    /// Neither the level nor an event changes here; UpdateLevel notices the new sum through
    /// GetLevelXP. XP for None is dropped.
    /// </summary>
    public void AwardXP(int xp, Faction faction)
    {
        if (faction == Faction.Brask)
            m_BraskXP += xp;
        else if (faction == Faction.Skarn)
            m_SkarnXP += xp;
    }

    public int GetTrophies() => Entry(m_Trophies, Side);

    public int GetTrophies(Faction faction) => Entry(m_Trophies, (int)faction - 1);

    /// <summary>Nobody can lose more trophies than they have.</summary>
    public int GetTrophiesAtStake(int loss) => Math.Min(Math.Abs(loss), GetTrophies());

    public void SetTrophies(int trophies)
    {
        // If the active side has no entry, nothing is stored and no tier is checked.
        if (!SetEntry(m_Trophies, trophies))
            return;
        CheckTierUp(trophies);
    }

    public void SetTrophies(int[]? trophies)
    {
        // The array is kept, not copied, so SetTrophies(int) later writes into the caller's array.
        // After null, trophies read as 0 and the tiers stay.
        m_Trophies = trophies;
        if (trophies != null)
            CheckTierUp(GetTrophies());
    }

    public int GetPvPTier() => Entry(m_PvpTier, Side);

    public int GetPvPTier(Faction faction) => Entry(m_PvpTier, (int)faction - 1);

    public void SetPvPTier(int tier) => SetEntry(m_PvpTier, tier);

    public int GetPendingInvasionTrophyLoss() => Entry(m_PendingInvasionTrophyLoss, Side);

    public void SetPendingInvasionTrophyLoss(int loss) => SetEntry(m_PendingInvasionTrophyLoss, loss);

    public int GetAreaUnlockLevel() => Played.Side == Faction.Skarn ? m_SkarnAreaLevel : m_BraskAreaLevel;

    public void SetAreaUnlockLevel(int level) => SetAreaUnlockLevel(Played.Side, level);

    public void SetAreaUnlockLevel(Faction faction, int level)
    {
        if (faction == Faction.Skarn)
            m_SkarnAreaLevel = level;
        else
            m_BraskAreaLevel = level;
    }

    /// <summary>Records the buildings destroyed in a defence, so that the base shows them damaged.</summary>
    public void MarkBuildingsForDamage(IEnumerable<int> ids) => m_PvpDestroyedBuildings.AddRange(ids);

    /// <summary>
    /// Hands out the list itself, so a caller that keeps it sees later additions and the clearing.
    /// </summary>
    public List<int> GetPvpDestroyedBuildings() => m_PvpDestroyedBuildings;

    public void ClearPvpDestroyedBuildings() => m_PvpDestroyedBuildings.Clear();

    protected override void WhenCreated() => s_Singleton = this;

    protected override void EachFrame()
    {
        // XP awarded outside the game or during a mode change isn't lost; it waits for the next
        // frame that gets past this check.
        if (!Modes.InGame || Modes.IsChanging)
            return;
        UpdateCrates();
        ShowCargoFullMessage();
        UpdateLevel();
    }

    private static int Entry(int[]? values, int index) => values != null && index >= 0 && index < values.Length ? values[index] : 0;

    private bool SetEntry(int[]? values, int value)
    {
        if (values == null || Side < 0 || Side >= values.Length)
            return false;
        values[Side] = value;
        return true;
    }

    private void UpdateLevel()
    {
        int reached = PlayerLevels.GetLevelAfter(DBManager.Tables, m_Level, GetLevelXP());
        // Levels are gained one at a time, and m_Level is raised before the event, so listeners
        // can read the new level: going from 3 to 5, they run once at 4 and once at 5.
        while (m_Level < reached)
        {
            m_Level++;
            AccountsManager.SetBraskPlayerLevel(m_Level);
            OnPlayerLevelUp?.Invoke();
            UI.NonCombatHud.Get()?.RefreshStoreBadge();
        }
    }

    /// <summary>The tier can only go up here.</summary>
    private void CheckTierUp(int trophies)
    {
        int current = GetPvPTier();
        foreach (PvPRank rank in PvpRankDB.GetValues())
        {
            // Each rank above the current tier whose trophies are reached becomes the new tier. At
            // tier 1, with tiers 2 and 3 unlocked at 100 and 200, 250 trophies raise the event
            // twice and end at 3. This needs the ranks in ascending order: if 3 came first, 2
            // would be skipped and its event missed.
            if (rank.m_PvPTier <= current || rank.m_VPUnlocked > trophies)
                continue;
            current = rank.m_PvPTier;
            SetPvPTier(current);
            OnPvpTierLevelUp?.Invoke();
            if (Played.Side != Faction.None)
                PlayerPreferences.UnlockedTier = current;
        }
    }
}
