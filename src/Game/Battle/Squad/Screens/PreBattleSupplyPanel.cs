namespace Ironvale.Game.UI;

/// <summary>Opens over a card that needs resupply, and offers to pay for it or to take it out of the squad.</summary>
public abstract class PreBattleSupplyPanel : LoadingClientBehaviour, IDraggable
{
    private Action? m_OnUnequipButtonClicked;

    [Authored] private SquadCardFace m_Face = null!;
    [Authored] private Button m_SupplyButton = null!;
    [Authored] private Text m_StartSupplyCostText = null!;
    [Authored] private Button m_UnequipButotn = null!;
    [Authored] private Button m_InfoButton = null!;

    protected IRosterItem? RosterItem { get; private set; }

    private PreBattleSquadSelectScreen ParentScreen => field ??= Object.GetAbove<PreBattleSquadSelectScreen>()!;

    private static bool IsCovered =>
        ScreenManager.Get().IsScreenOpen(ScreenType.UnitInfoScreen) || ScreenManager.Get().IsScreenOpen(ScreenType.CantAffordResupply);

    public RectTransform GetRectTransform() => (RectTransform)Transform;

    public RectTransform GetDragParent() => (RectTransform)ParentScreen.Transform;

    public Canvas? GetCanvas() => ParentScreen.GetCanvas();

    public IEnumerable<string> GetValidCategories() => PreBattleManager.GetDragFromCategories(RosterItem);

    /// <param name="card">An injured unit or a spell that lacks charges.</param>
    /// <param name="unequip">Null hides the button that takes the card out of the squad.</param>
    public void Initialize(IRosterItem card, Action? unequip)
    {
        RosterItem = card;
        m_OnUnequipButtonClicked = unequip;
        m_UnequipButotn.Object.Active = unequip != null;
        UIZoopAnimation.StartZoop(Object, true);
        UpdateContents();
    }

    /// <summary>Lays the panel's portrait over the given one, as far as the panel stays on the screen.</summary>
    public void AlignToPortrait(RectTransform portrait)
    {
        RectTransform rect = GetRectTransform(), room = (RectTransform)rect.Parent!;
        Vector2 offset = rect.ToLocal(m_Face.Portrait.ScreenRect.Center)!.Value;
        Vector2 point = room.ToLocal(portrait.ScreenRect.Center)!.Value - offset - room.Rect.Position;
        rect.AnchoredPosition = Panels.KeepInside(point, rect.Size, rect.Pivot, room.Size);
    }

    /// <summary>Closes the panel once the card needs nothing more, however it was resupplied.</summary>
    public void UpdateContents()
    {
        m_Face.Show(RosterItem!);
        Prices.WriteOnButton(m_StartSupplyCostText, CurrencyType.Metal, RosterItem!.GetResupplyCost());
        if (!RosterItem!.NeedsResupply())
            Leave();
    }

    public void OnSupplyButtonClicked()
    {
        if (RosterItem?.NeedsResupply() != true)
            return;
        int price = RosterItem.GetResupplyCost();
        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.Metal, price))
        {
            CantAffordResupplyScreen.Prompt(price, CurrencyType.Metal, FinishSupply);
            return;
        }

        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_RECHARGE);
        FinishSupply();
    }

    public void FinishSupply()
    {
        if (RosterItem?.NeedsResupply() != true)
            return;
        Supply();
        OnUnitScreenClosed();
    }

    public void OnUnequipButtonClicked()
    {
        m_OnUnequipButtonClicked?.Invoke();
        Leave();
    }

    public void OnInfoButtonClicked() => PreBattleSquadSelectScreen.OpenCardInfo()?.Initialize(RosterItem!);

    /// <summary>Changes the card and notifies the server.</summary>
    protected abstract void Supply();

    protected override void WhenCreated()
    {
        m_SupplyButton.Clicked.Add(OnSupplyButtonClicked);
        m_UnequipButotn.Clicked.Add(OnUnequipButtonClicked);
        m_InfoButton.Clicked.Add(OnInfoButtonClicked);
    }

    protected override void PostLoadUpdate()
    {
        if (m_Face.IsOutdated)
            UpdateContents();
        if (Pointer.Held && !IsCovered && !GetRectTransform().Contains(Pointer.Position))
            Leave();
    }

    private void OnUnitScreenClosed()
    {
        UpdateContents();
        ParentScreen.UpdatePanelsForItem(RosterItem);
    }

    private void Leave()
    {
        if (Object.Active)
            UIZoopAnimation.StartZoop(Object, false);
    }
}
