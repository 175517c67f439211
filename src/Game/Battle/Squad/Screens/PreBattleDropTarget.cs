namespace Ironvale.Game.UI;

/// <summary>A slot of the squad. Every change of its card is written to the equipped squad at once.</summary>
public abstract class PreBattleDropTarget : PreBattleDraggable, IDropTarget
{
    private int m_Index;
    private bool m_LevelLocked;
    private bool m_Selected;

    [Authored] private SceneObject m_NotEquippedContainer = null!;
    [Authored] private SceneObject m_EquippedContainer = null!;
    [Authored] private SceneObject m_LockedLevelContainer = null!;
    [Authored] private Text m_LockedLevelText = null!;
    [Authored] private Button m_UnequipButton = null!;
    [Authored] private SceneObject[] m_SelectedOverlays = [];
    [Authored] private SceneObject[] m_InvalidDropTargetOverlays = [];
    [Authored] private UISqueeAnimation? m_Animation = null;

    /// <summary>Chooses the supply panels that open upwards.</summary>
    [Authored] private bool m_IsInRoster = false;

    protected override bool CanDrag => RosterItem != null && !m_LevelLocked && !NeedsResupply();

    protected override bool AcceptsDrops => CanSwapForItem((DragAndDrop.Get().GetCurrentDraggable() as PreBattleDraggable)?.GetItem());

    public int GetIndex() => m_Index;

    public bool IsLevelLocked() => m_LevelLocked;

    public bool NeedsResupply() => RosterItem?.NeedsResupply() == true;

    public bool IsAvailableForItem(IRosterItem card) => RosterItem == null && CanSwapForItem(card);

    /// <summary>Shows a card without equipping it.</summary>
    public void Initialize(IRosterItem? card, int index)
    {
        RosterItem = card;
        m_Index = index;
        SetSelectedState(false);
        UpdateLockedState();
        if (m_LevelLocked && card != null)
            AssignItem(null);
        UpdateItemDisplay();
        Highlight(null);
        AssignValidCategories();
        DragAndDrop.Get().RegisterDropTarget(this);
    }

    /// <summary>A locked slot stays empty: a card in it would fight unseen, and could not be taken out.</summary>
    public void AssignItem(IRosterItem? card)
    {
        RosterItem = m_LevelLocked ? null : card;
        OnItemAssigned(RosterItem);
        AssignValidCategories();
        UpdateItemDisplay();
    }

    /// <summary>Whether the card may be put here.</summary>
    public bool CanSwapForItem(IRosterItem? card) => card != null && !m_LevelLocked && IsOfKind(card) && CanFight(card);

    /// <summary>Whether a card of this slot's kind can fight from here on this map.</summary>
    public virtual bool CanFight(IRosterItem card) => true;

    public void UnequipRosterItem()
    {
        IRosterItem? card = RosterItem;
        OnRosterItemUnequipped();
        ParentScreen.OnItemUnequipped(card);
        Initialize(null, m_Index);
    }

    public void OnUnequipButtonClicked() => UnequipRosterItem();

    /// <summary>Levelling up a card may have brought the player the level that opens the slot.</summary>
    public override void UpdateDisplay()
    {
        UpdateLockedState();
        UpdateItemDisplay();
    }

    public void UpdateItemDisplay()
    {
        m_NotEquippedContainer.Active = !m_LevelLocked && RosterItem == null;
        m_EquippedContainer.Active = !m_LevelLocked && RosterItem != null;
        if (RosterItem == null)
            return;
        Face.Show(RosterItem);
        OnItemDisplayUpdated();
    }

    /// <summary>Shows whether the slot accepts the card that is being placed; null if no card is.</summary>
    public void Highlight(bool? accepts)
    {
        UpdateValidSelectionState(accepts != false);
        PlaySqueeAnimation(accepts == true && !m_LevelLocked);
    }

    /// <summary>A card that keeps the squad from fighting here is grey as well.</summary>
    public void UpdateValidSelectionState(bool valid)
    {
        Array.ForEach(m_InvalidDropTargetOverlays, overlay => overlay.Active = !valid);
        Face.SetGrey(!valid || (RosterItem != null && !CanFight(RosterItem)));
    }

    public void PlaySqueeAnimation(bool play)
    {
        if (play)
            m_Animation?.SqueeEvent();
        else
            m_Animation?.Stop();
    }

    public void SetSelectedState(bool selected)
    {
        m_Selected = selected;
        Array.ForEach(m_SelectedOverlays, overlay => overlay.Active = selected);
    }

    public override void OnButtonClicked()
    {
        if (m_LevelLocked)
            return;
        PlaySound(m_Selected || RosterItem == null ? AudioManager.ButtonType.TOGGLE : AudioManager.ButtonType.GENERIC);
        if (m_Selected)
        {
            ParentScreen.SetSelectedDropTarget(null);
        }
        else if (NeedsResupply())
        {
            ParentScreen.ShowSupplyPanel(Face.Portrait, RosterItem!, UnequipRosterItem, m_IsInRoster);
        }
        else if (ParentScreen.CanSwapFromSelectedPanelToTarget(this, RosterItem))
        {
            ParentScreen.SwapFromSelectedUnitPanelToTarget(this);
        }
        else
        {
            ParentScreen.SetSelectedDropTarget(this);
            SetParentFilter();
        }
        ParentScreen.UnhighlightAllDropTargets();
    }

    public override void OnDrop(IDropTarget? dropTarget)
    {
        if (dropTarget is PreBattleUnitPanel panel && !panel.IsEquipped())
            ParentScreen.SwapEquippedUnit(panel, this);
        else if (dropTarget is PreBattleDropTarget other && other != this)
            ParentScreen.SwapDropTargets(this, other);
        ParentScreen.OnDragDrop();
    }

    void IDropTarget.OnDragDropStart() => Highlight(DragAndDrop.Get().IsDropTargetValid(this));

    void IDropTarget.OnDragDropEnd() => Highlight(null);

    protected abstract bool IsOfKind(IRosterItem? card);

    protected abstract bool IsOpenAt(PlayerProgression level);

    /// <summary>Writes the card, or null, to the equipped squad.</summary>
    protected abstract void OnItemAssigned(IRosterItem? card);

    protected abstract void AssignValidCategories();

    protected abstract void SetParentFilter();

    protected virtual void OnRosterItemUnequipped() => OnItemAssigned(null);

    protected virtual void OnItemDisplayUpdated()
    {
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        m_UnequipButton.Clicked.Add(OnUnequipButtonClicked);
    }

    private void UpdateLockedState()
    {
        PlayerProgression current = BraskUtil.GetCurrentPlayerProgression()!;
        m_LockedLevelContainer.Active = m_LevelLocked = !IsOpenAt(current);
        if (m_LevelLocked && PlayerProgressionDB.GetValues().Where(IsOpenAt).MinBy(static level => level.m_LevelNum) is { } opening)
            LocUtil.LocalizeAndAssignText(m_LockedLevelText, "Text_UNIT_Locked_Level", opening.m_LevelNum);
    }
}
