namespace Ironvale.Game.UI;

/// <summary>
/// Base of all battle cards: turns pointer input into select, aim, use and cancel. One card is selected at a time; while it is,
/// the camera is locked and the game runs in slow motion.
/// </summary>
public abstract class APBasePanel : LoadingClientBehaviour, IPointerEnter, IPointerExit
{
    /// <summary>How far above the pointer the aimed point lies, so that a finger need not cover it.</summary>
    public const int GESTURE_OFFSET_MM = 0;

    private const float SLOW_MOTION_SCALE = .1f;
    private const float SLOW_MOTION_SECONDS = 10;

    private static APBasePanel? s_SelectedPanel;

    private AssignTargetUIState m_UIState;
    private CardStep? m_Tutorial;
    private int m_TimeScaleHandle = TimeScaleManager.INVALID_HANDLE;
    private bool m_PointerInButton;
    private bool m_Active;
    private bool m_Selected;
    private BlinkComponent? m_BlinkComponent;

    protected DeployLabel m_SpawnName = null!;

    static APBasePanel() => Host.OnReset(static () => s_SelectedPanel = null);

    public enum AssignTargetUIState
    {
        None,
        Pressed,
        Dragging,

        /// <summary>The pointer is held on the selected card; releasing it there deselects the card.</summary>
        Returned,
    }

    /// <summary>The card was chosen by a click, and the pointer still rests on it. Guided steps point at the target themselves.</summary>
    public bool IsRestedOn => m_Selected && m_UIState == AssignTargetUIState.None && m_PointerInButton && m_Tutorial == null;

    /// <summary>The screen point above the card where texts about it appear.</summary>
    public Vector2 NoticePoint
    {
        get
        {
            var rect = (RectTransform)Transform;
            Rect card = rect.ScreenRect;
            return new Vector2(card.Center.X, card.Y + (Face.GetTop(rect.Size.Y) * card.Height / rect.Size.Y));
        }
    }

    [Authored] protected CardFace Face { get; private set; } = null!;

    /// <summary>It is pointed at or selected.</summary>
    public bool IsGrown => Face.IsGrown;

    protected RectTransform Slot => (RectTransform)Transform.Parent!;

    /// <summary>The card is selected and the mouse moves over the field with no button held.</summary>
    protected bool IsHoveringField =>
        m_Selected && m_UIState == AssignTargetUIState.None && Pointer.InWindow && (m_Tutorial != null ? !m_PointerInButton : !Pointer.OverUI);

    /// <summary>A card that is dropped on the hand or another panel is not played. In a guided step, blockers cover the field as well.</summary>
    private bool IsOverField => Pointer.InWindow && (m_Tutorial != null || !InterceptInputBehaviour.IsCovered(Pointer.Position));

    public static APBasePanel? GetSelectedPanel() => s_SelectedPanel.Exists() ? s_SelectedPanel : null;

    /// <summary>The ground point under the pointer.</summary>
    public static Vector3 GetWorldPosition() =>
        BraskUtil.ScreenToGround(Pointer.Position + new Vector2(0, GESTURE_OFFSET_MM * Core.Util.GetDPMM()));

    /// <summary>The squad or spell that it plays; null for an empty slot.</summary>
    public abstract CardData? GetCard();

    public AssignTargetUIState GetState() => m_UIState;

    public bool IsSelected() => m_Selected;

    public void Hop() => Face.Bump();

    /// <summary>All cards share the HUD's label.</summary>
    public void SetLabel(DeployLabel label) => m_SpawnName = label;

    public void SetTutorial(CardStep? step) => m_Tutorial = step;

    public void SetBlink(bool blink) => m_BlinkComponent?.SetEnable(blink);

    /// <summary>The card's effect is running.</summary>
    public virtual bool InProgress() => false;

    public virtual bool CanDo() => true;

    public void SetSelected(bool selected)
    {
        if (selected == m_Selected)
            return;
        m_Selected = selected;
        if (selected)
            Select();
        else
            Deselect();
        Face.IsRaised = selected;
        OnSelected(selected);
    }

    /// <summary>Uses the card as a release over that point would.</summary>
    public void UseAt(Vector3 worldPos)
    {
        OnUse(worldPos, force: false);
        SetSelected(false);
    }

    /// <summary>Uses the card at a point without pointer input.</summary>
    public void ForceUse(Vector3 worldPos)
    {
        OnUse(worldPos, force: true);
        SetSelected(false);
    }

    public void StartTimeScale()
    {
        EndTimeScale();
        m_TimeScaleHandle =
            TimeScaleManager.StartTimeEvent(SLOW_MOTION_SCALE, SLOW_MOTION_SECONDS, scaleTimer: false, affectsAudio: false, fadeOut: true);
    }

    public void EndTimeScale()
    {
        if (m_TimeScaleHandle != TimeScaleManager.INVALID_HANDLE && !Host.Quitting)
            TimeScaleManager.EndTimeEvent(m_TimeScaleHandle);
        m_TimeScaleHandle = TimeScaleManager.INVALID_HANDLE;
    }

    void IPointerEnter.PointerEnter(PointerEvent pointer) => OnPointerEnter(pointer);

    void IPointerExit.PointerExit(PointerEvent pointer) => OnPointerExit(pointer);

    protected static void PlayButtonSound(AudioManager.ButtonType type) => AudioManager.Instance?.PlayButtonSound(type);

    /// <summary>Whether the card may be dropped at the pointer, which is over this ground point.</summary>
    protected bool CanDropAt(Vector3 position) => IsOverField && m_Tutorial?.IsInDeployRange(position) != true;

    /// <summary>The screen point at which texts about a place appear.</summary>
    protected static Vector2 FindOnScreen(Vector3 place) => Camera.Main?.ToScreen(place) is { } seen ? new Vector2(seen.X, seen.Y) : Pointer.Position;

    /// <summary>Says why nobody can land at a point, and shows where it is allowed.</summary>
    protected void RefuseGround(SoldierData unit, Vector3 point)
    {
        bool canWalk = BraskUtil.CanPathToElement(unit.m_DeployElement, Shore.GetElement(point));
        m_SpawnName.ShowNotice(canWalk ? "Text_Battle_NoLanding" : "Text_Battle_WrongGround", FindOnScreen(point));
        DeployZoneManager.Get()!.RemindOfZones(point);
    }

    /// <summary>The text that tells why the card can't be used now; null if the card shows it.</summary>
    protected virtual string? GetObstacle() => null;

    protected virtual void OnPointerEnter(PointerEvent eventData)
    {
        m_PointerInButton = Face.IsHovered = true;
        if (m_UIState != AssignTargetUIState.Dragging)
            return;
        m_UIState = AssignTargetUIState.Returned;
        OnDragEnded();
    }

    protected virtual void OnPointerExit(PointerEvent eventData)
    {
        m_PointerInButton = Face.IsHovered = false;
        if (m_UIState is AssignTargetUIState.Pressed or AssignTargetUIState.Returned)
            StartDrag();
    }

    protected virtual void OnUpdate()
    {
    }

    /// <summary>A forced use skips the checks of the drop point.</summary>
    protected virtual void OnUse(Vector3 worldPosition, bool force)
    {
    }

    protected virtual void OnDragStarted()
    {
        StartTimeScale();
        SetBlink(false);
    }

    protected virtual void OnDragging()
    {
    }

    protected virtual void OnDragEnded() => EndTimeScale();

    protected virtual void OnSelected(bool selected)
    {
    }

    protected virtual void OnActiveStateChanged(bool active)
    {
    }

    /// <summary>The player pressed the card while it cannot be used, or it became unusable while selected.</summary>
    protected virtual void OnRefused()
    {
        Face.Refuse();
        if (GetSelectedPanel() == null && GetObstacle() is { } obstacle)
            m_SpawnName.ShowNotice(obstacle, NoticePoint);
    }

    protected override void WhenCreated() => m_BlinkComponent = Get<BlinkComponent>();

    protected override void WhenDisabled()
    {
        m_PointerInButton = Face.IsHovered = false;
        SetSelected(false);
    }

    protected override void PostLoadStart()
    {
        m_Active = CanDo();
        OnActiveStateChanged(m_Active);
    }

    protected override void PostLoadUpdate()
    {
        Face.IsCovered = TutorialInputBlocker.Get()?.Covers((RectTransform)Transform) == true;
        UpdateActiveState();
        Face.IsReady = m_Active && !InProgress();
        if (m_Active)
            UpdateTouch();
        else if (Pointer.Down && m_PointerInButton && !InProgress())
            OnRefused();
        OnUpdate();
    }

    private void Select()
    {
        GetSelectedPanel()?.SetSelected(false);
        s_SelectedPanel = this;
        m_SpawnName.Clear();
        TopDownCameraManager.SetLocked(true);
        StartTimeScale();
    }

    private void Deselect()
    {
        if (s_SelectedPanel == this)
            s_SelectedPanel = null;
        EndTimeScale();
        if (m_UIState == AssignTargetUIState.Dragging)
            OnDragEnded();
        m_UIState = AssignTargetUIState.None;
        TopDownCameraManager.SetLocked(false);
    }

    private void UpdateActiveState()
    {
        if (CanDo() == m_Active)
            return;
        m_Active = !m_Active;
        if (!m_Active && m_Selected)
        {
            SetSelected(false);
            OnRefused();
        }

        OnActiveStateChanged(m_Active);
    }

    private void UpdateTouch()
    {
        if (m_Selected && AndroidBackButton.IsBackButtonPressed())
            SetSelected(false);
        if (m_UIState == AssignTargetUIState.Dragging)
            OnDragging();
        if (Pointer.Down)
            Press();
        if (Pointer.Up)
            OnPointerReleased();
    }

    private void Press()
    {
        if (m_PointerInButton)
        {
            // The state comes first: an instant spell uses and deselects the card while it is being selected.
            m_UIState = m_Selected ? AssignTargetUIState.Returned : AssignTargetUIState.Pressed;
            SetSelected(true);
        }
        else if (m_Selected && (m_Tutorial != null || !InterceptInputBehaviour.IgnoreInput(Pointer.Position)))
        {
            Log.Info($"{Name} starts dragging");
            StartDrag();
        }
    }

    private void StartDrag()
    {
        m_UIState = AssignTargetUIState.Dragging;
        OnDragStarted();
    }

    private void OnPointerReleased()
    {
        if (m_UIState == AssignTargetUIState.Dragging)
            Drop();
        if (m_UIState is AssignTargetUIState.Dragging or AssignTargetUIState.Returned)
            SetSelected(false);
        m_UIState = AssignTargetUIState.None;
    }

    private void Drop()
    {
        Vector3 point = GetWorldPosition();
        if (!CanDropAt(point))
        {
            Face.Refuse();
            m_Tutorial?.ExplainMiss();
            return;
        }

        // The tutorial goes on after this drop, so the card must not refuse it.
        OnUse(point, force: m_Tutorial != null);
        m_Tutorial?.SetDone();
        m_Tutorial = null;
    }
}
