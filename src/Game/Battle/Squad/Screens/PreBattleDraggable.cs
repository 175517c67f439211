/*
 * Turns a press on a card into either a click or a drag, for slots and collection cards alike.
 * PointerDown starts a timer, PostLoadUpdate watches time and distance, and StartDragging fills
 * the screen's shared drag panel and hands over to DragAndDrop. Subclasses decide what may be
 * dragged, what is accepted and what a drop does. The categories they assign are what DragAndDrop
 * receives to match a card with a target.
 */
namespace Ironvale.Game.UI;

/// <summary>What the squad's slots and the collection's cards share: they show a card, can be dragged, and accept each other.</summary>
public abstract class PreBattleDraggable : LoadingClientBehaviour, IPointerDown, IDraggable, IDuplicatable, IDropTarget
{
    /// <summary>A press that moves this far, as a share of the card's width, starts the drag without waiting.</summary>
    private const float DRAG_DISTANCE = .25f;

    /// <summary>
    /// Null while no press is being timed. A value implies that m_Press is set, since PointerDown
    /// assigns both.
    /// </summary>
    private float? m_DragTimer;
    private PointerEvent? m_Press;

    [Authored] private Button m_Button = null!;
    [Authored] private Button m_InfoButton = null!;

    [Authored] protected SquadCardFace Face { get; private set; } = null!;

    protected PreBattleSquadSelectScreen ParentScreen => field ??= Object.GetAbove<PreBattleSquadSelectScreen>()!;

    protected IRosterItem? RosterItem { get; set; }

    protected string[] ValidDragCategories { get; set; } = [];

    protected string[] ValidDropCategories { get; set; } = [];

    protected abstract bool CanDrag { get; }

    protected abstract bool AcceptsDrops { get; }

    public IRosterItem? GetItem() => RosterItem;

    public Button GetButton() => m_Button;

    public RectTransform GetRectTransform() => (RectTransform)Transform;

    public RectTransform GetDragParent() => (RectTransform)ParentScreen.Transform;

    public Canvas? GetCanvas() => ParentScreen.GetCanvas();

    public SceneObject GetDuplicate() => ParentScreen.GetDragPanel();

    public bool IsDuplicatePreIntantiated() => true;

    IEnumerable<string> IDraggable.GetValidCategories() => ValidDragCategories;

    /// <summary>
    /// Evaluated at each call, so a target that refuses the current card offers no categories at
    /// all.
    /// </summary>
    IEnumerable<string> IDropTarget.GetValidCategories() => AcceptsDrops ? ValidDropCategories : [];

    public abstract void OnDrop(IDropTarget? dropTarget);

    public abstract void UpdateDisplay();

    public abstract void OnButtonClicked();

    public void OnInfoButtonClicked() => PreBattleSquadSelectScreen.OpenCardInfo()?.Initialize(RosterItem!);

    public virtual void PointerDown(PointerEvent pointer)
    {
        if (CanDrag)
        {
            m_DragTimer = 0;
            m_Press = pointer;
        }
    }

    public virtual void StartDragging()
    {
        // The press has become a drag, so its release must not count as a click and run
        // OnButtonClicked too.
        m_Press?.CancelClick();
        // GetDuplicate returns this same panel, so it has to show the card before DragAndDrop
        // takes over.
        ParentScreen.InitializeDragPanel(RosterItem!);
        // With the timer still running, the next PostLoadUpdate would start the drag again.
        CancelDragTimer();
        DragAndDrop.Get().StartDragging(this);
    }

    public virtual void CancelDragTimer() => m_DragTimer = null;

    protected override void WhenCreated()
    {
        m_Button.Clicked.Add(OnButtonClicked);
        m_InfoButton.Clicked.Add(OnInfoButtonClicked);
    }

    protected override void WhenDestroyed()
    {
        if (!Host.Quitting)
            DragAndDrop.Get().UnregisterDropTarget(this);
    }

    protected override void PostLoadUpdate()
    {
        // The same card can appear in the collection and in a slot, so the screen redraws all its
        // panels for the card, not just this one.
        if (RosterItem != null && Face.IsOutdated)
            ParentScreen.UpdatePanelsForItem(RosterItem);
        if (m_DragTimer == null)
            return;
        m_DragTimer += Time.Step;
        // Measured in card widths: on a card 200 pixels wide, a pointer 50 pixels from the press
        // gives .25, which is enough to start the drag.
        float distance = Vector2.Distance(Pointer.Position, m_Press!.PressPosition) / GetRectTransform().ScreenRect.Size.X;
        // The release is tested first, so a press that has ended does not become a drag, even if
        // it passed a threshold in this same update.
        if (!Pointer.Held)
            CancelDragTimer();
        else if (m_DragTimer >= PreBattleManager.DRAG_PRESS_TIME || distance >= DRAG_DISTANCE)
            StartDragging();
    }

    protected static void PlaySound(AudioManager.ButtonType type) => AudioManager.Instance?.PlayButtonSound(type);
}
