/*
 * Fills one reusable toast panel and decides when it goes away. ToastScreen calls OpenToast with
 * the head of its queue; EachFrame then polls the Dismissal until it is due, and CloseToast starts
 * the closing animation. The callback passed along tells the screen, which only then drops that
 * head and can open the next.
 */
namespace Ironvale.Game.UI;

/// <summary>Shows one toast until it times out or the player taps it.</summary>
public class SimpleToast : Behaviour
{
    public const float TOOLTIP_DURATION = 2.5f;

    private readonly Dismissal m_Dismissal = new(TOOLTIP_DURATION);
    private Color m_UsualColor;

    [Authored] public Text? Title { get; private set; }
    [Authored] public Text? Desc { get; private set; }
    [Authored] public Text? SpriteText { get; private set; }
    [Authored] public Text? AbilityText { get; private set; }
    [Authored] public Image? Icon { get; private set; }
    [Authored] public SceneObject? IconBG { get; private set; }

    /// <summary>Notified when the toast has closed.</summary>
    [Authored] public ToastScreen? Screen { get; private set; }

    public virtual void OpenToast(ToastData data) =>
        OpenToast(data.title, data.desc, data.iconSprite, data.spriteText, data.ability, data.rarity);

    public virtual void OpenToast(string? title, string? desc, Sprite? iconSprite, string? spriteText, string? ability, Color rarity)
    {
        // The first opening saves the template's colour before the title is overwritten below;
        // later toasts without a rarity get it back.
        if (m_UsualColor == default)
            m_UsualColor = Title!.Color;
        Align align = iconSprite == null ? Align.Center : Align.Left;
        Panels.Write(Title, title, align);
        Panels.Write(Desc, desc, align);
        Panels.Write(AbilityText, ability, align);
        Title!.Color = rarity == default ? m_UsualColor : rarity;
        IconBG?.Active = iconSprite != null;
        Icon!.Sprite = iconSprite;
        if (iconSprite != null)
        {
            Panels.Write(SpriteText, spriteText);
            Panels.TakeIconSize(Icon);
        }

        // Without this, the timer and press left from the previous toast would carry over and
        // could close this one at once.
        m_Dismissal.Restart();
        UIZoopAnimation.StartZoop(Object, true);
    }

    public virtual void CloseToast() => UIZoopAnimation.StartZoop(Object, false, () => Screen?.CloseToast());

    protected override void EachFrame()
    {
        if (m_Dismissal.IsDue())
            CloseToast();
    }
}
