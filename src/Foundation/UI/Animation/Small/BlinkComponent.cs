/*
 * Swings an image's alpha around its starting value along a sine of real time, in a coroutine that
 * SetEnable starts. WhenCreated stores that colour and hides the image until then.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>Blinks an image, even while the game is paused.</summary>
public sealed class BlinkComponent : Behaviour
{
    private Color m_OriginColor = Color.White;

    [Authored] public Image? Imange { get; private set; }
    [Authored] public float Frequancy { get; private set; } = 10;
    [Authored] public float AddAlpha { get; private set; } = .5f;

    public void SetEnable(bool start)
    {
        if (!Imange.Exists())
            return;
        // Restores the stored colour, since blinking leaves the alpha anywhere in its swing.
        Imange.Color = m_OriginColor;
        Imange.Object.Active = start;
        Stop(nameof(BlinkProgress));
        if (start)
            Run(BlinkProgress());
    }

    protected override void WhenCreated()
    {
        if (!Imange.Exists())
            return;
        m_OriginColor = Imange.Color;
        Imange.Object.Active = false;
    }

    private IEnumerator BlinkProgress()
    {
        while (Imange.Exists() && Enabled)
        {
            // A starting alpha of .5 with AddAlpha .3 swings between .2 and .8.
            Imange.Color = m_OriginColor.WithAlpha(m_OriginColor.A + (AddAlpha * (float)Math.Sin(Time.RealNow * Frequancy)));
            yield return Wait.Tick;
        }
    }
}
