namespace Ironvale.Game;

/// <summary>The squad of the player's last battle, in two rows of cards.</summary>
public sealed partial class PlayerInfo
{
    private readonly List<PvpTiersUnitPanel> m_Units1 = [];
    private readonly List<PvpTiersUnitPanel> m_Units2 = [];
    private readonly List<SoldierData> m_UnitsDatas = [];
    private readonly List<SpellData> m_SpellDatas = [];

    [Authored] public SceneObject? UnitsPanel { get; private set; }
    [Authored] public SceneObject? LoadingPanel { get; private set; }
    [Authored] public PvpTiersUnitPanel? TemplateUnit { get; private set; }
    [Authored] public Transform? CurrentRosterRow1 { get; private set; }
    [Authored] public Transform? CurrentRosterRow2 { get; private set; }
    [Authored] public Text? AvgAp { get; private set; }

    /// <summary>Takes the panel's place before the first battle.</summary>
    [Authored] public SceneObject? NoSquadHint { get; private set; }

    /// <param name="cardNames">Names with their level; those that are neither units nor spells are skipped.</param>
    public void InitUnits(IEnumerable<string> cardNames)
    {
        SquadData?[] cards = [.. cardNames.Select(static name => CardDB.Get(NameId.Of(name)))];
        OnClose();
        m_UnitsDatas.AddRange(cards.OfType<SoldierData>());
        m_SpellDatas.AddRange(cards.OfType<SpellData>());

        // The spells join the second row, so the first one takes more units for each of them.
        int firstRow = m_SpellDatas.Count + 3 - ((m_UnitsDatas.Count + m_SpellDatas.Count) % 2);
        FillRow(m_Units1, CurrentRosterRow1, [.. m_UnitsDatas.Take(firstRow)]);
        FillRow(m_Units2, CurrentRosterRow2, [.. m_UnitsDatas.Skip(firstRow), .. m_SpellDatas]);
        LocUtil.LocalizeAndAssignText(AvgAp, "Text_ACCOUNT_APAvg", m_UnitsDatas.Sum(static unit => unit.m_CostAP) / Math.Max(m_UnitsDatas.Count, 1));
        AvgAp?.Object.Active = m_UnitsDatas.Count > 0;
        UnitsPanel?.Active = m_UnitsDatas.Count > 0;
        NoSquadHint?.Active = m_UnitsDatas.Count == 0;
        LoadingPanel?.Active = false;
    }

    public void OnClose()
    {
        m_UnitsDatas.Clear();
        m_SpellDatas.Clear();
    }

    private void FillRow(List<PvpTiersUnitPanel> panels, Transform? row, SquadData[] cards)
    {
        while (panels.Count < cards.Length)
            panels.Add(World.Copy(TemplateUnit!, row));
        for (int i = 0; i < panels.Count; i++)
        {
            panels[i].Object.Active = i < cards.Length;
            if (i < cards.Length)
                panels[i].Initialize(cards[i]);
        }
    }
}
