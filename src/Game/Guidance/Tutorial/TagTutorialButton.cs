using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Registers its UI element as a target of tutorial steps.</summary>
public sealed class TagTutorialButton : Behaviour
{
    [Authored] private TutorialButton m_Button;

    /// <summary>The button's name, if it hangs below the button.</summary>
    [Authored] public RectTransform? Plate { get; private set; }

    public TutorialButton Button => m_Button;

    protected override void WhenCreated()
    {
        if (Get<SizeScaleComponent>() == null)
            Object.Add<SizeScaleComponent>();
    }

    /// <summary>Several screens share templates such as the upgrade offer, so the element that was shown last is the target.</summary>
    protected override void WhenEnabled()
    {
        if (m_Button != TutorialButton.None)
            TutorialManager.Get()?.RegisterTarget(m_Button, (RectTransform)Transform, force: true);
    }
}
