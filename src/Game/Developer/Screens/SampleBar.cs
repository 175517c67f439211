/*
 * Keeps a made-up amount and rewrites its label on each increment, with a short animation that is
 * added to the icon on first use.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>A counter that icons can fly to.</summary>
public sealed class SampleBar : Behaviour, IResourceBar
{
    private const int PER_ICON = 50;

    private int m_Amount = 2400;

    public RectTransform Icon => (RectTransform)Transform.Find("Icon")!;

    public void StartValueAnimation(int steps)
    {
    }

    public void IncrementAnimation()
    {
        // The step is fixed and independent of any collected amount: the first call turns 2400
        // into 2450.
        m_Amount += PER_ICON;
        Write();
        (Icon.Get<UIBipAnimation>() ?? Icon.Object.Add<UIBipAnimation>()).BipEvent();
    }

    protected override void WhenStarted() => Write();

    private void Write() => LocUtil.AssignText(Transform.Find("Number")!.Get<Text>(), Core.Util.FormatNumber(m_Amount));
}
