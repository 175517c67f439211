/*
 * Polls the spell every frame and passes its state on to the glow, the cover on the card and the
 * seconds text. Aiming starts from a drag or from pointing at the field with a chosen card; both
 * ways share BeginAim, EndAim and m_IsAiming, so the gesture isn't started twice. OnUse then
 * places the spell, tries to begin it, and on refusal picks the notice that fits. Initialize has
 * to come first: without a spell, the methods that need one return early.
 */
namespace Ironvale.Game.UI;

/// <summary>Base of the cards that cast a spell: forwards aiming to the spell's gesture and shows its cooldown.</summary>
public abstract class BaseSpellPanel : APBasePanel
{
    private const float LABEL_ABOVE_POINTER = 60;

    private BaseSpell? m_Spell;
    private bool m_StateChange;
    /// <summary>
    /// A change reported while the spell runs is kept in m_StateChange until OnUpdate replays it.
    /// </summary>
    private bool m_DelayStateChange;
    private bool m_IsAiming;
    /// <summary>
    /// Differs from the 0 of a card without cooldown, so the first ShowSeconds writes the text even
    /// then.
    /// </summary>
    private int m_ShownSeconds = -1;

    [Authored] private SceneObject m_TargetSelecting = null!;
    [Authored] private Text m_CoolDownText = null!;

    [Authored] protected UIPulse ActiveGlow { get; private set; } = null!;
    [Authored] protected Image MainIcon { get; private set; } = null!;

    /// <summary>
    /// Turns a spell that no longer exists into null, so callers need one test for both cases.
    /// </summary>
    public BaseSpell? GetSpell() => m_Spell.Exists() ? m_Spell : null;

    public override CardData? GetCard() => GetSpell()?.GetData();

    public override bool InProgress() => GetSpell()?.IsActive() == true;

    public virtual void Initialize(BaseSpell spell) => m_Spell = spell;

    /// <summary>The share of the cooldown that is left; null if waiting doesn't help.</summary>
    protected abstract float? GetMissingShare(BaseSpell spell);

    protected void ShowSpent(bool isSpent)
    {
        Face.IsSpent = isSpent;
        Util.SetGreyscale(MainIcon, isSpent);
    }

    protected virtual void SetWaiting(bool waits) => Face.SetWaiting(waits);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        m_TargetSelecting.Active = false;
        Face.ShowMissing(null);
    }

    /// <summary>A card keeps its colours while its spell is running.</summary>
    protected override void OnActiveStateChanged(bool active)
    {
        m_StateChange = active;
        // Only the latest state is kept: a second change during the same spell overwrites the
        // first.
        m_DelayStateChange = InProgress();
        if (!m_DelayStateChange)
            SetWaiting(!active);
    }

    protected override void OnUpdate()
    {
        if (GetSpell() is not { } spell)
            return;
        spell.m_Gesture?.OnUpdate(GetWorldPosition(), spell, this);
        UpdateHoverAim();
        ActiveGlow.Object.Active = spell.IsActive();
        ActiveGlow.SetPulsing(spell.IsActive());
        if (spell.IsActive())
            ActiveGlow.Get<Image>()!.Amount = spell.GetRemainingShare();
        // Comes after SetPulsing, so the glow's answer belongs to this frame. The replay sets
        // m_DelayStateChange anew, which ends the waiting once the spell isn't active.
        if (m_DelayStateChange && !ActiveGlow.IsPulsing())
            OnActiveStateChanged(m_StateChange);
        // A running spell has no cover, whatever its cooldown. A null fill fails the comparison
        // below just as 0 does, so both blank the seconds.
        float? fill = spell.IsActive() ? null : GetMissingShare(spell);
        Face.ShowMissing(fill);
        ShowSeconds(fill > 0 ? spell.CooldownSecondsRemaining() : 0);
    }

    protected override void OnUse(Vector3 worldPosition, bool force)
    {
        if (GetSpell() is not { } spell)
            return;
        spell.m_Gesture?.OnUse(worldPosition, spell, this);
        // The spell keeps this position even if it is refused, and IsWastedAt below tests it
        // there.
        spell.Transform.Position = worldPosition + new Vector3(0, BraskUtil.SKIRT_HEIGHT, 0);
        if (spell.BeginSpell())
        {
            Face.Bump();
            return;
        }

        Face.Refuse();
        // The first reason that applies wins: the card's own obstacle, then forbidden ground for a
        // spell that brings a unit, then the spot itself. Without a zone manager the comparison
        // with false fails, and the last case answers.
        if (GetObstacle() is { } obstacle)
            m_SpawnName.ShowNotice(obstacle, NoticePoint);
        else if (SoldierDB.Get(spell.GetUnitID()) is { } unit && DeployZoneManager.Get()?.CheckDropZone(worldPosition, unit, out _, freeDeploy: true) == false)
            RefuseGround(unit, worldPosition);
        else
            m_SpawnName.ShowNotice(spell.IsWastedAt(spell.Transform.Position) ? "Text_Battle_NobodyThere" : "Text_Battle_NotHere", FindOnScreen(worldPosition));
    }

    protected override string? GetObstacle() => GetSpell()?.GetObstacle();

    protected override void OnSelected(bool selected)
    {
        m_TargetSelecting.Active = selected;
        // Closes a running aim before the gesture hears of the selection, both when the card is
        // chosen and when it is dropped.
        EndAim();
        if (GetSpell() is { } spell)
            spell.m_Gesture?.OnSelected(spell, this);
    }

    protected override void OnDragStarted()
    {
        base.OnDragStarted();
        MainIcon.Object.Active = false;
        // Does nothing if hovering has already begun the aim, which then carries on into the drag.
        BeginAim();
    }

    protected override void OnDragging()
    {
        if (GetSpell() is not { } spell)
            return;
        spell.m_Gesture?.OnDragging(GetWorldPosition(), spell, this);
        m_SpawnName.Place(Pointer.Position, LABEL_ABOVE_POINTER);
    }

    protected override void OnDragEnded()
    {
        base.OnDragEnded();
        MainIcon.Object.Active = true;
        EndAim();
    }

    /// <summary>As with squads, a card chosen by a click shows its targets before the mouse is pressed.</summary>
    private void UpdateHoverAim()
    {
        if (IsHoveringField)
        {
            BeginAim();
            OnDragging();
        }
        else if (GetState() != AssignTargetUIState.Dragging)
        {
            EndAim();
        }
    }

    private void BeginAim()
    {
        if (m_IsAiming || GetSpell() is not { } spell)
            return;
        m_IsAiming = true;
        spell.m_Gesture?.OnDragStarted(GetWorldPosition(), spell, this);
        m_SpawnName.ShowCard(spell.GetData());
    }

    private void EndAim()
    {
        if (!m_IsAiming)
            return;
        // Reset before the spell is looked up, so a card whose spell has vanished still hides its
        // label and isn't stuck aiming.
        m_IsAiming = false;
        m_SpawnName.Hide();
        if (GetSpell() is { } spell)
            spell.m_Gesture?.OnDragEnded(GetWorldPosition(), spell, this);
    }

    private void ShowSeconds(int seconds)
    {
        // OnUpdate calls this every frame, but the text is built only when the number changes.
        if (seconds == m_ShownSeconds)
            return;
        m_ShownSeconds = seconds;
        m_CoolDownText.Value = seconds > 0 ? Util.SecondsToStringSeconds(seconds) : "";
    }
}
