/*
 * Runs a small state machine that moves and fades a popup. Populate fills it, places it one width
 * to the left and makes it visible; EachFrame then advances it through the states, for .4 + 1.2 +
 * .4 = 2 seconds in all. Done hides it, puts it back and returns to Out, ready for the next call.
 */
namespace Ironvale.Game.UI;

/// <summary>A portrait with a battle cry, which slides in from the left, stays for a moment and slides out again.</summary>
public sealed class SkillPortraitPopup : Behaviour
{
    private const float SHOW_DURATION = 1.2f;
    private const float SLIDE_IN_DURATION = .4f;

    private PopupState m_State;
    private float m_StateDuration;
    private Vector3 m_FinalPosition;
    private float m_Width;

    [Authored] private Image m_TextFrame = null!;
    [Authored] private Text m_TextQuote = null!;
    [Authored] private Image m_Portrait = null!;

    /// <summary>
    /// The order is the sequence of play, because EachFrame moves on with m_State + 1; Out must
    /// stay first as the initial state.
    /// </summary>
    private enum PopupState
    {
        Out,
        SlidingIn,
        In,
        SlidingOut,
        Done,
    }

    /// <param name="unit">The speaker; without one, only the battle cry is shown.</param>
    public void Populate(Unit? unit)
    {
        LocUtil.LocalizeAndAssignText(m_TextQuote, "Text_Squad_BattleCry");
        m_Portrait.Object.Active = unit.Exists();
        if (unit.Exists())
            m_Portrait.Sprite = SpriteLoader.GetImage(unit.GetData().GetCoreID());
        m_TextFrame.Rect.OffsetMin = m_TextFrame.Rect.OffsetMin with { X = unit.Exists() ? m_Portrait.Rect.Size.X : 0 };
        // Outside of Out the popup may be in mid-slide, and its position would be taken for the
        // resting place.
        if (m_State == PopupState.Out)
            m_FinalPosition = Transform.Position;
        m_Width = ((RectTransform)Transform).ScreenRect.Width;
        Enter(PopupState.SlidingIn);
        // Moved out before Show, so that it doesn't appear at its resting place first.
        Slide(1);
        Show();
    }

    public void Show() => Get<Group>()!.Alpha = 1;

    public void Hide() => Get<Group>()!.Alpha = 0;

    protected override void WhenCreated() => Hide();

    protected override void EachFrame()
    {
        if (m_State == PopupState.Out)
            return;
        if (m_State == PopupState.Done)
        {
            // Hidden before the move, since the resting place is in view.
            Hide();
            Transform.Position = m_FinalPosition;
            Enter(PopupState.Out);
            return;
        }

        m_StateDuration += Time.Step;
        float progress = MathF.Min(m_StateDuration / (m_State == PopupState.In ? SHOW_DURATION : SLIDE_IN_DURATION), 1);
        if (m_State != PopupState.In)
            Slide(m_State == PopupState.SlidingIn ? 1 - progress : progress);
        if (progress >= 1)
            Enter(m_State + 1);
    }

    private void Enter(PopupState state)
    {
        m_State = state;
        m_StateDuration = 0;
    }

    /// <summary>
    /// With a width of 300 and a resting X of 500, a quarter of the way in gives a share of .75 and
    /// X = 500 - 225 = 275.
    /// </summary>
    private void Slide(float shareOutside) => Transform.Position = new Vector3(m_FinalPosition.X - (shareOutside * m_Width), m_FinalPosition.Y, 0);
}
