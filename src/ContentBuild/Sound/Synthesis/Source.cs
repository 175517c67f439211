namespace Ironvale.ContentBuild.Sound;

/// <summary>Generates the raw wave of a layer, sample by sample.</summary>
internal abstract class Source
{
    /// <param name="step">The phase increment per sample, in periods.</param>
    public abstract float Next(float step);

    public static Source Of(Layer layer, float hz, int rate, Random random) => layer.Wave switch
    {
        Wave.White or Wave.Pink or Wave.Brown or Wave.Grains => new NoiseSource(layer.Wave, random),
        Wave.Pluck => new PluckSource(hz, layer.Bright, rate, random),
        Wave.Struck => new StruckSource(layer.Partials ?? [[1, 0, 0.3f]], hz, rate),
        Wave.Cords => new CordsSource(random),
        _ => new ToneSource(layer, rate),
    };
}
