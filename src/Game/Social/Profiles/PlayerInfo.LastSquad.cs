namespace Ironvale.Game;

/// <summary>The squad of the player's last battle, in two rows of cards. Before the first one, their own profile shows all their squads.</summary>
public sealed partial class PlayerInfo
{
    /// <summary>More squads than this take three rows.</summary>
    private const int MOST_IN_TWO_ROWS = 10;

    private readonly List<PvpTiersUnitPanel> m_Units1 = [];
    private readonly List<PvpTiersUnitPanel> m_Units2 = [];
    private readonly List<PvpTiersUnitPanel> m_Units3 = [];
    private readonly List<SoldierData> m_UnitsDatas = [];
    private readonly List<SpellData> m_SpellDatas = [];

    [Authored] public SceneObject? UnitsPanel { get; private set; }
    [Authored] public SceneObject? LoadingPanel { get; private set; }
    [Authored] public PvpTiersUnitPanel? TemplateUnit { get; private set; }
    [Authored] public Transform? CurrentRosterRow1 { get; private set; }
    [Authored] public Transform? CurrentRosterRow2 { get; private set; }
    [Authored] public Transform? CurrentRosterRow3 { get; private set; }
    [Authored] public Text? AvgAp { get; private set; }

    [Authored] public LocalizeText? UnitsTitle { get; private set; }

    /// <summary>Takes the panel's place in the profile of somebody else before their first battle.</summary>
    [Authored] public SceneObject? NoSquadHint { get; private set; }

    /// <param name="cardNames">Names with their level; those that are neither units nor spells are skipped.</param>
    public void InitUnits(IEnumerable<string> cardNames)
    {
        SquadData?[] cards = [.. cardNames.Select(static name => CardDB.Get(NameId.Of(name)))];
        SoldierData[] units = [.. cards.OfType<SoldierData>()];
        SpellData[] spells = [.. cards.OfType<SpellData>()];

        // The spells join the second row, so the first one takes more units for each of them.
        ShowSquad("Text_Profile_LastSquad", units, spells, spells.Length + 3 - ((units.Length + spells.Length) % 2), units.Length);
    }

    /// <summary>The best ones come first.</summary>
    public void InitOwnUnits()
    {
        SoldierData[] units = [.. Wallet.GetCurrentRosterUnits().OrderByDescending(static unit => unit.GetLevel()).Select(static unit => unit.GetData())];
        int rows = units.Length > MOST_IN_TWO_ROWS ? 3 : 2, inRow = (units.Length + rows - 1) / rows;
        ShowSquad("Text_Squad_Units", units, [], inRow, inRow);
    }

    public void OnClose()
    {
        m_UnitsDatas.Clear();
        m_SpellDatas.Clear();
    }

    /// <param name="firstRow">How many units are in the first row.</param>
    /// <param name="secondRow">The most in the second one.</param>
    private void ShowSquad(string title, SoldierData[] units, SpellData[] spells, int firstRow, int secondRow)
    {
        UnitsTitle?.Key = title;
        OnClose();
        m_UnitsDatas.AddRange(units);
        m_SpellDatas.AddRange(spells);
        FillRow(m_Units1, CurrentRosterRow1, [.. m_UnitsDatas.Take(firstRow)]);
        FillRow(m_Units2, CurrentRosterRow2, [.. m_UnitsDatas.Skip(firstRow).Take(secondRow), .. m_SpellDatas]);
        FillRow(m_Units3, CurrentRosterRow3, [.. m_UnitsDatas.Skip(firstRow + secondRow)]);
        LocUtil.LocalizeAndAssignText(AvgAp, "Text_ACCOUNT_APAvg", m_UnitsDatas.Sum(static unit => unit.m_CostAP) / Math.Max(m_UnitsDatas.Count, 1));
        AvgAp?.Object.Active = m_UnitsDatas.Count > 0;
        UnitsPanel?.Active = m_UnitsDatas.Count > 0;
        NoSquadHint?.Active = m_UnitsDatas.Count == 0;
        LoadingPanel?.Active = false;
    }

    private void FillRow(List<PvpTiersUnitPanel> panels, Transform? row, SquadData[] cards)
    {
        row?.Object.Active = cards.Length > 0;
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
