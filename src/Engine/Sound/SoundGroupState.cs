namespace Ironvale.Engine;

/// <summary>The runtime state of a sound group: its overrides and the time it last played.</summary>
internal sealed class SoundGroupState(SoundGroup group, SoundBusState bus)
{
    private double m_LastStart = double.NegativeInfinity;
    private float? m_FadeIn;

    public string Name => group.Name;

    public SoundBusState Bus { get; } = bus;

    public float Volume => group.Volume;

    public int Voices => group.Voices;

    /// <summary>Makes every later play start at the beginning of the clip and fade in over this time.</summary>
    public void UseFadeIn(float seconds) => m_FadeIn = seconds;

    public float FadeIn(SoundVariation variation) => m_FadeIn ?? variation.FadeIn;

    public bool StartsAnywhere(SoundVariation variation) => variation.RandomStart && m_FadeIn == null;

    /// <summary>Returns whether the group's minimum gap has passed and, if so, records the start.</summary>
    public bool TryStart(double time)
    {
        if (Math.Abs(time - m_LastStart) < group.Gap)
            return false;

        m_LastStart = time;
        return true;
    }

    /// <summary>Picks a variation with that style, falling back to those without a style.</summary>
    public SoundVariation? PickVariation(Random random, string style)
    {
        if (!HasStyle(style))
            style = "";

        float all = 0;
        foreach (SoundVariation variation in group.Variations)
            all += variation.Style == style ? variation.Weight : 0;

        float rest = random.NextSingle() * all;
        foreach (SoundVariation variation in group.Variations)
        {
            if (variation.Style != style)
                continue;

            rest -= variation.Weight;
            if (rest < 0)
                return variation.Clip == null ? null : variation;
        }

        return null;
    }

    private bool HasStyle(string style)
    {
        foreach (SoundVariation variation in group.Variations)
        {
            if (variation.Style == style)
                return true;
        }

        return false;
    }
}
