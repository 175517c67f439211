namespace Ironvale.ContentBuild.Sound;

/// <summary>The signal chain of one note of a layer: formants, filters, saturation.</summary>
internal sealed class Shaper(Layer layer, int rate)
{
    private readonly FormantFilter? m_Mouth = layer.Vowels.Length > 0 ? new FormantFilter(layer.Vowels, layer.Head, rate) : null;
    private Filter m_Low;
    private Filter m_High;
    private Filter m_Band;

    /// <param name="time">Seconds since the note's start.</param>
    /// <param name="share">The same as a fraction of its length.</param>
    /// <param name="shift">Multiplies the frequency of all filters.</param>
    public void Move(float time, float share, float shift)
    {
        m_Mouth?.Move(share);
        Tune(ref m_Low, layer.Low);
        Tune(ref m_High, layer.High);
        Tune(ref m_Band, layer.Band);

        void Tune(ref Filter filter, Glide? pitch)
        {
            if (pitch != null)
                filter.Tune(pitch.Hertz(time) * shift, layer.Focus, rate);
        }
    }

    public float Shape(float sample)
    {
        if (m_Mouth != null)
            sample = m_Mouth.Shape(sample);
        if (layer.Band != null)
            sample = m_Band.Band(sample);
        if (layer.High != null)
            sample = m_High.High(sample);
        if (layer.Low != null)
            sample = m_Low.Low(sample);

        return layer.Drive > 0 ? MathF.Tanh(sample * (1 + layer.Drive)) / MathF.Sqrt(1 + layer.Drive) : sample;
    }
}
