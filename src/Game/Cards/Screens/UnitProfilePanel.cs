namespace Ironvale.Game;

/// <summary>Shows a card's description, its four stats with their gain at the next level, and its abilities.</summary>
public sealed class UnitProfilePanel : Behaviour
{
    /// <summary>The pale blue of the shield before it.</summary>
    private const string ARMOUR = "#AACCEE";

    private IRosterItem? m_RosterItem;

    [Authored] public Text? DescriptionText { get; private set; }
    [Authored] public StatPanel? Health { get; private set; }
    [Authored] public StatPanel? Attack { get; private set; }
    [Authored] public StatPanel? Speed { get; private set; }
    [Authored] public StatPanel? Range { get; private set; }
    [Authored] public UnitAbilities? UnitAbilities { get; private set; }
    [Authored] public bool ShowLevelUp { get; private set; }

    /// <summary>Names what the next rank of an owned unit unlocks; its parent is hidden if there is no such rank.</summary>
    [Authored] public Text? NextRankText { get; private set; }
    [Authored] public Image? NextRankIcon { get; private set; }

    private StatPanel[] Stats => [Health!, Attack!, Speed!, Range!];

    private bool CanShowGains => ShowLevelUp && m_RosterItem != null && m_RosterItem.GetCount() >= m_RosterItem.GetTNL();

    public void Initialize(IRosterItem card)
    {
        m_RosterItem = card;
        Show(card.GetSquadData());
    }

    /// <summary>Shows a card that the player need not own.</summary>
    public void Initialize(CardData row)
    {
        m_RosterItem = null;
        Show(row);
    }

    /// <summary>The values and gains of its stats.</summary>
    public (string Value, string? Gain)[] GetTexts() => Array.ConvertAll(Stats, static stat => stat.Texts);

    /// <summary>Counts the stats up from earlier values.</summary>
    public void CountFrom((string Value, string? Gain)[] before)
    {
        foreach ((StatPanel stat, (string, string?) texts) in Stats.Zip(before))
            stat.CountFrom(texts);
    }

    private void Show(CardData row)
    {
        ShowNextRank();
        if (SoldierDB.Get(row.m_ID) is { } soldier)
            Show(soldier);
        else if (SpellDB.Get(row.m_ID) is { } spell)
            Show(spell);
        else
            Log.Error($"[UnitProfilePanel] Initialize is failed because cardData({row.m_FullName}) is invalid.");
    }

    private void Show(SoldierData soldier)
    {
        LocUtil.AssignText(DescriptionText, soldier.GetTextDescription());
        foreach (StatPanel stat in Stats)
        {
            stat.ChangeInfo(SpellStat.None);
            stat.Object.Active = true;
            stat.HideDelta();
        }

        int rank = m_RosterItem?.GetRank() ?? RankupData.NO_RANK;
        TunableHandle current = TunableHandle.Create(DBManager.Tables, soldier, rank);
        string members = current.Instances > 1 ? $"{current.Instances} × " : "";
        Health!.SetValue(DescribeHealth(current, members));
        Health.Note = current.TotalArmor >= 1 ? LocUtil.Localize("Text_TIP_Armour_Desc") : "";
        float? healing = FindHealing(current);
        float output = healing ?? soldier.m_DPS;
        if (healing != null)
            Attack!.ChangeInfo(SpellStat.HealAmount);
        Attack!.SetValue(members + Core.Util.FormatStat(output));
        Speed!.SetValue(soldier.GetTextSpeed());
        Range!.SetValue(soldier.GetTextRange());
        ShowPips(soldier, isHealer: healing != null);
        if (CanShowGains && SoldierDB.Get(soldier.m_UpgradesToID) is { } next)
        {
            TunableHandle upgraded = TunableHandle.Create(DBManager.Tables, next, rank);
            ShowGains(current, upgraded, Core.Util.RoundStat(FindHealing(upgraded) ?? next.m_DPS) - Core.Util.RoundStat(output));
        }

        if (m_RosterItem is RosterUnit unit)
            UnitAbilities!.Initialize(unit);
        else if (m_RosterItem == null)
            UnitAbilities!.Initialize(soldier.GetAllAbilities(), soldier.GetAllSpells(), soldier.m_Level);
    }

    private void ShowPips(SoldierData soldier, bool isHealer)
    {
        SoldierData best = soldier.GetMaxLevelData();
        float scaler = BraskUtil.CalculatePipLevelScaler(soldier.m_Level, best.m_Level);
        Health!.ShowPips(BraskUtil.ToPips(best.m_HP * best.m_Instances, BraskUtil.CalculateHealthPerPip(soldier), scaler));
        Attack!.ShowPips(isHealer ? null : BraskUtil.ToPips(best.m_DPS * best.m_Instances, BraskUtil.CalculateDPSPerPip(soldier), scaler));

        // They don't grow with the level.
        Speed!.ShowPips(BraskUtil.ToPips(best.m_Speed, BraskUtil.CalculateSpeedPerPip(), levelScaler: 1));
        Range!.ShowPips(BraskUtil.ToPips(best.m_AtkRng, BraskUtil.CalculateRangePerPip(soldier), levelScaler: 1));
    }

    private void ShowNextRank()
    {
        RankupData? next = m_RosterItem == null ? null : RankupManager.GetNextRank(m_RosterItem);
        CardData? unlock = next == null ? null : DBManager.Tables.GetUnlock(next, m_RosterItem!.GetLevel());
        NextRankText?.Transform.Parent!.Object.Active = unlock != null;
        if (unlock == null)
            return;
        LocUtil.LocalizeAndAssignText(NextRankText, "Text_Cards_OpensAtRank", unlock.GetTextName(), next!.Rank);
        CardLook.ShowRank(NextRankIcon, next.Rank);
    }

    private void ShowGains(TunableHandle current, TunableHandle next, float outputGain)
    {
        int health = next.TotalHP - current.TotalHP;
        if (next.TotalArmor < 1)
            Health!.ShowDelta(health);
        else
            Health!.ShowDelta($"+{Core.Util.FormatNumber(health)}\n{TextIcon.SPACE} +{Core.Util.FormatNumber(next.TotalArmor - current.TotalArmor)}");
        Attack!.ShowDelta(outputGain);
        // Empty texts take the same room, which keeps the rows aligned.
        Speed!.ShowDelta("");
        Range!.ShowDelta("");
    }

    private void Show(SpellData spell)
    {
        LocUtil.AssignText(DescriptionText, spell.GetTextDescription());
        List<StatLine> lines = spell.GetStats();
        List<StatLine>? next = CanShowGains ? SpellDB.Get(spell.m_UpgradesToID)?.GetStats() : null;
        for (int i = 0; i < Stats.Length; i++)
        {
            StatPanel panel = Stats[i];
            panel.Object.Active = i < lines.Count;
            if (i >= lines.Count)
                continue;
            panel.ChangeInfo(lines[i].Stat);
            panel.SetValue(lines[i].Value);
            panel.Note = "";
            panel.HideDelta();
            if (next != null)
                ShowGain(panel, lines[i].Value, next[i].Value);
            panel.ShowPips(null);
        }

        UnitAbilities!.Initialize(spell.GetAllAbilities(), [], spell.m_Level);
    }

    private static void ShowGain(StatPanel panel, string value, string next)
    {
        if (value != next && NumberFormat.TryRead(value, out float current) && NumberFormat.TryRead(next, out float upgraded))
            panel.ShowDelta(upgraded - current);
        else
            panel.ShowDelta("");
    }

    /// <summary>Health and, on a line of its own, armour of one member, which the count of members multiplies.</summary>
    private static string DescribeHealth(TunableHandle card, string members)
    {
        string health = members + Core.Util.FormatNumber(card.TotalHP);
        string armour = members + Core.Util.FormatNumber(card.TotalArmor);
        return card.TotalArmor < 1 ? health : $"{health}\n<color={ARMOUR}><size=18>{TextIcon.SPACE} {armour}</size></color>";
    }

    /// <summary>What a healer restores in a second, in whole numbers, shown in place of the damage that it doesn't deal; null for other cards.</summary>
    private static float? FindHealing(TunableHandle card) =>
        card.TryGetValue("HealHPS", out TunableValue rate) || card.TryGetValue("HealArmorHPS", out rate) ? MathF.Round(rate.FloatValue) : null;
}
