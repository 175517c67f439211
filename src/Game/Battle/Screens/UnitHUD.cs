namespace Ironvale.Game.UI;

/// <summary>
/// The battle screen: the cards, the objectives and the retreat button. Its cards take part in the rules, because they
/// report wiped-out squads and tell the victory conditions whether anything can still be deployed.
/// </summary>
public sealed partial class UnitHUD : Screen
{
    /// <summary>Who knows how to play a card has moved on by then.</summary>
    private const float HINT_DELAY = .8f;

    private APBasePanel?[] m_Panels = [];
    private SpellCardPanel?[] m_FlarePanels = [];
    private readonly CrewCall m_CrewCall = new();
    private readonly HelpCall m_HelpCall = new();
    private float m_CardRest;

    [Authored] private ObjectiveHUD m_Objectives = new();
    [Authored] private RectTransform m_ObjectivePanel = null!;

    /// <summary>The row of squads, in the left corner.</summary>
    [Authored] private RectTransform m_Cards = null!;

    /// <summary>The row of spells, in the right corner. The middle stays free for the fight.</summary>
    [Authored] private RectTransform m_Tools = null!;
    [Authored] private Template m_UnitSpawningPanelPrefab = null!;
    [Authored] private Template m_HeroPanelPrefab = null!;
    [Authored] private Template m_SpellPanelPrefab = null!;
    [Authored] private Template m_FlarePanelPrefab = null!;
    [Authored] private Template m_HeadquartersMarkPrefab = null!;
    [Authored] private RectTransform[] m_UnitSlotRectTransforms = [];
    [Authored] private DeployLabel m_SpawnNameText = null!;
    [Authored] private SpellHUD m_SpellHud = null!;
    [Authored] private SquadBeacon m_Beacon = null!;
    [Authored] private HeadquartersPointer m_HeadquartersPointer = null!;
    [Authored] private HeadquartersBar m_HeadquartersBar = null!;
    [Authored] private HiddenSquads m_HiddenSquads = new();

    /// <summary>What lies between the cards and the panels, in pixels. It stays the same when cards shrink.</summary>
    private Rect FreeView
    {
        get
        {
            float low = m_Cards.ScreenRect.Top, high = m_ObjectivePanel.ScreenRect.Y;
            return new Rect(0, low, Display.Width, high - low);
        }
    }

    /// <summary>One entry for each slot; null for a slot that is not in use.</summary>
    public APBasePanel?[] GetPanels() => m_Panels;

    public int SpawnedUnitCount()
    {
        int count = 0;
        foreach (APBasePanel? panel in m_Panels)
            count += panel is UnitSpawningPanel card && card.IsSpawned() ? 1 : 0;
        return count;
    }

    /// <summary>For a squad that is on the field this returns its flare card.</summary>
    public APBasePanel? GetCard(int index, bool isSpell, bool isLeaderSpell)
    {
        if (isSpell)
            return m_SpellHud.GetSpell(index, isLeaderSpell) ?? (isLeaderSpell ? null : GetSpellCard(index));
        APBasePanel? panel = m_Panels.ElementAtOrDefault(index);
        return panel is UnitSpawningPanel card && card.IsSpawned() ? m_FlarePanels[index] : panel;
    }

    /// <summary>Lets the fight begin with the base and a landing place between the cards and the panels. Guided battles choose their own views.</summary>
    public void ShowBase()
    {
        if (TutorialManager.IsInTutorialBattle())
            return;
        KeepViewClear();
        BattleView.ShowBaseAndLanding(FreeView);
        if (BuildingUnit.GetAllOnScreen().FirstOrDefault(static building => building.GetBuildingData()?.IsHQ() == true) is { } headquarters)
        {
            World.Copy(m_HeadquartersMarkPrefab).Get<HeadquartersMark>()!.Mark(headquarters, m_HeadquartersBar);
            m_HeadquartersPointer.Follow(headquarters);
        }
    }

    /// <summary>Opens the view anew, for a battle that begins with a landing at this place.</summary>
    public void ShowLanding(Vector3 place) => BattleView.ShowBaseAndLanding(FreeView, place);

    /// <summary>
    /// Stars and loot can still be won while the headquarters collapses, after the HUD has closed. Their panel moves to the opponent's
    /// banner, which stays until the result opens. Call it for every refresh.
    /// </summary>
    public void ShowFinalObjectives()
    {
        if (!IsDoneLoading || ScreenManager.Get().GetScreen(ScreenType.BattlePlayerInfo) is not { } banner)
            return;
        if (m_ObjectivePanel.Parent != banner.Transform)
            m_ObjectivePanel.SetParent(banner.Transform, keepWorld: true);
        BattleEnding? ending = ObjectiveBehaviour.IsComplete(VictoryConditions.Objective.HQ) ? BattleEnding.HQ : VictoryConditions.Get()?.Ending;
        bool isStanding = HeadquartersFall.Find() is { HasBlown: false };
        if (!isStanding && ending is BattleEnding.HQ or BattleEnding.Time or BattleEnding.WipeOut)
            BattleTimer.Get()?.ShowEnding(ending.Value, banner.Transform, room: 2 * m_ObjectivePanel.ScreenRect.X - Display.Width);
        m_Objectives.UpdateObjectives();
    }

    public void RechargeSpellsCheat()
    {
        foreach (SpellCardPanel card in m_Panels.OfType<SpellCardPanel>())
            card.FullChargeCheat();
    }

    protected override void OnAwake()
    {
        m_SpawnNameText.Object.Active = false;
        ObjectiveBehaviour.AddOnCompleteAction(m_Objectives.DispatchObjectiveCompleteExplosion);
        ObjectiveBehaviour.Damaged += m_Objectives.OnDamaged;
        HitManager.OnHit += OnHit;
    }

    protected override void OnOpen()
    {
        m_Objectives.Initialize();
        if (!TutorialManager.IsInTutorialBattle())
            m_Objectives.MarkUnpaid();
        InitializeRetreat();
        m_Panels = new APBasePanel?[m_UnitSlotRectTransforms.Length];
        m_FlarePanels = new SpellCardPanel?[m_UnitSlotRectTransforms.Length];
        PlayerProgression? level = BraskUtil.GetCurrentPlayerProgression();
        int unitSlots = level?.m_UnitSlots ?? 1;
        SetUpUnitSlots(unitSlots);
        SetUpSpellSlots(unitSlots, (level?.m_SpellSlots ?? 0) + 1);
        m_SpellHud.SetLabel(m_SpawnNameText);
        for (int slot = 0; slot < m_Panels.Length; slot++)
            m_UnitSlotRectTransforms[slot].Object.Active = m_Panels[slot] != null;
    }

    /// <summary>A card in hand would still work while the HUD fades out, after the result has been reported.</summary>
    protected override void OnClose()
    {
        APBasePanel.GetSelectedPanel()?.SetSelected(false);
        EndangeredSquad.Forget();
        TopDownCameraManager.SetFreeView(null);
    }

    protected override void PostLoadUpdate()
    {
        for (int slot = 0; slot < m_Panels.Length; slot++)
        {
            if (m_Panels[slot] is UnitSpawningPanel card && m_FlarePanels[slot] is { } flare)
                UpdateFlare(card, flare);
        }

        if (IsOpen())
            KeepViewClear();
        UpdateHint();
        if (!TutorialManager.IsInTutorialBattle())
        {
            m_CrewCall.Update(m_Panels, SpawnedUnitCount(), m_SpawnNameText);
            m_HiddenSquads.Update(m_Panels, m_Beacon);
            m_HelpCall.Update(m_Panels, m_SpellHud, m_SpawnNameText);
            ExplainMark();
        }

        m_LossNotice.IsHeld = SpawnedUnitCount() == 0;
        EndangeredSquad.Find(m_Panels);
        m_Objectives.Update();
        UpdateRetreat();
    }

    protected override void WhenDestroyed()
    {
        ObjectiveBehaviour.RemoveOnCompleteAction(m_Objectives.DispatchObjectiveCompleteExplosion);
        ObjectiveBehaviour.Damaged -= m_Objectives.OnDamaged;
        HitManager.OnHit -= OnHit;
        base.WhenDestroyed();
    }

    private static void UpdateFlare(UnitSpawningPanel card, SpellCardPanel flareCard)
    {
        flareCard.Object.Active = card.IsSpawned();
        if (card.IsSpawned())
            card.GrowWith(flareCard);
        if (flareCard.GetSpell() is not FlareSpell flare)
            return;
        flare.m_UnitInstanceIDs.Clear();
        foreach (Unit unit in card.GetUnits())
        {
            if (UnitSpawningPanel.IsAlive(unit))
                flare.m_UnitInstanceIDs.Add(unit.GetID());
        }
    }

    private void KeepViewClear() => TopDownCameraManager.SetFreeView(FreeView);

    /// <summary>Tells a player who has clicked a card, and waits for something to happen, that its target comes next.</summary>
    private void UpdateHint()
    {
        float before = m_CardRest;
        APBasePanel? card = APBasePanel.GetSelectedPanel();
        m_CardRest = card?.IsRestedOn == true ? before + Time.RealStep : 0;
        if (before < HINT_DELAY && m_CardRest >= HINT_DELAY)
            m_SpawnNameText.ShowHint("Text_Battle_ClickTarget", card!.NoticePoint);
    }

    /// <summary>By the spell's place in the battle set-up.</summary>
    private APBasePanel? GetSpellCard(int index) =>
        index == 0 ? m_Panels.OfType<SpellCardPanel>().FirstOrDefault() : m_Panels.ElementAtOrDefault(m_Panels.Length - index);

    private void SetUpUnitSlots(int unitSlots)
    {
        BattleInitData setup = BattleInitData.Get();
        int first = setup.GetLeader() == CardData.INVALID_ID ? 1 : 0;
        if (first > 0)
            SetSlotEmpty(0, m_HeroPanelPrefab);
        BattleInitData.BattleCard[] cards = setup.GetCards();
        for (int slot = first; slot < unitSlots && slot - first < cards.Length; slot++)
            SetSoldierSlot(slot, cards[slot - first]);
    }

    /// <summary>
    /// The first spell is the flare, in the slot after the squads; the others fill the slots from the end. It is never used up, so it lies in the
    /// corner.
    /// </summary>
    private void SetUpSpellSlots(int flareSlot, int spellCount)
    {
        m_UnitSlotRectTransforms[flareSlot].SetParent(m_Tools);
        m_UnitSlotRectTransforms[flareSlot].SetLast();
        int[] spells = BattleInitData.Get().GetSpells();
        if (spells.Length > 0)
            SetSpellSlot(flareSlot, spells[0]);
        for (int j = 1; j < spellCount; j++)
            SetSpellSlot(m_Panels.Length - j, j < spells.Length ? spells[j] : CardData.INVALID_ID);
    }

    private void SetSoldierSlot(int slot, BattleInitData.BattleCard card)
    {
        UnitSpawningPanel panel = CreatePanel<UnitSpawningPanel>(slot, slot == 0 ? m_HeroPanelPrefab : m_UnitSpawningPanelPrefab);
        panel.Initialize(card, slot);
        panel.Lost += OnSquadLost;
        if (PlayerWallet.Get()?.GetSpellRoster().SafeGetByName(SpellData.FLARE) is not { } owned
            || SpellManager.Get()!.InstantiateSpell(owned.GetID(), Team.Attacker) is not FlareSpell flare)
        {
            return;
        }

        flare.m_UnitID = card.ID;
        SpellCardPanel flareCard = World.Copy(m_FlarePanelPrefab, m_UnitSlotRectTransforms[slot]).Get<SpellCardPanel>()!;
        flareCard.SetLabel(m_SpawnNameText);
        flareCard.Initialize(flare);
        flareCard.Object.Active = false;
        m_FlarePanels[slot] = flareCard;
    }

    private void SetSpellSlot(int slot, int spellID)
    {
        if (SpellDB.Get(spellID) != null && SpellManager.Get()!.InstantiateSpell(spellID, Team.Attacker) is { } spell)
        {
            CreatePanel<SpellCardPanel>(slot, m_SpellPanelPrefab).Initialize(spell);
            return;
        }

        SetSlotEmpty(slot, m_UnitSpawningPanelPrefab);
        m_UnitSlotRectTransforms[slot].SizeDelta = ((RectTransform)m_SpellPanelPrefab.Root.Transform).SizeDelta;
    }

    private void SetSlotEmpty(int slot, Template template) => CreatePanel<UnitSpawningPanel>(slot, template).InitializeEmpty(slot);

    /// <summary>The slot takes the size of the template, so that the row can lay it out.</summary>
    private T CreatePanel<T>(int slot, Template template)
        where T : APBasePanel
    {
        T panel = World.Copy(template, m_UnitSlotRectTransforms[slot]).Get<T>()!;
        var rect = (RectTransform)panel.Transform;
        m_UnitSlotRectTransforms[slot].SizeDelta = rect.SizeDelta;
        rect.Fill();
        panel.SetLabel(m_SpawnNameText);
        m_Panels[slot] = panel;
        return panel;
    }
}
