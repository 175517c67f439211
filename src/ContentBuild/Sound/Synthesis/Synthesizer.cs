/*
 * Renders one take of a recipe: layers and parts are mixed into m_Sound, while m_Sent collects
 * what feeds the reverb. Make then filters, folds or trims, sets the loudness and encodes to 16
 * bits. The random values come from one generator seeded by the take, so adding or reordering
 * draws changes the later ones. The buffers are not cleared, so an instance serves a single Make.
 */
namespace Ironvale.ContentBuild.Sound;

/// <summary>Renders recipes to clips, deterministically.</summary>
internal sealed class Synthesizer(SoundRecipe recipe, IReadOnlyDictionary<string, Layer[]> instruments, int take)
{
    private const float MINUTE = 60;
    private const float SILENCE = 0.0004f;

    private readonly Random m_Random = new(7919 * take + 17);
    private readonly StereoBuffer m_Sound = new(recipe.Rate);
    private readonly StereoBuffer m_Sent = new(recipe.Rate);
    /// <summary>
    /// Seconds per beat: 0.5 at a tempo of 120.
    /// </summary>
    private readonly float m_Beat = MINUTE / recipe.Tempo;

    /// <param name="decibels">Loudness of the result.</param>
    public SoundClip Make(float decibels)
    {
        // Take 0 keeps the written pitch. With a recipe spread of 1, a draw of 0.5 raises by half
        // a semitone, a factor of about 1.029.
        float raise = take == 0 ? 1 : MathF.Pow(2, recipe.Spread * Spread() / 12);
        Play(recipe.Layers, m_Sound, 0, Score.Hertz(recipe.Note) * raise, recipe.Loop * m_Beat, Vector2.One);
        m_Sent.Add(m_Sound, 1);
        foreach (Part part in recipe.Parts)
            Play(part, raise);

        if (recipe.Room > 0)
            m_Sound.Add(Reverb.Of(m_Sent, recipe.RoomSize), 3 * recipe.Room);

        m_Sound.DropRumble();
        if (recipe.Loop > 0)
            m_Sound.Fold((int)(recipe.Loop * m_Beat * recipe.Rate));

        // Comes after folding, so that the loop's tail counts, and before trimming, because
        // SILENCE refers to the final loudness.
        LoudnessNormalizer.Level(m_Sound, decibels);
        if (recipe.Loop == 0)
            m_Sound.Trim(SILENCE);

        return Encode();
    }

    private void Play(Part part, float raise)
    {
        if (!instruments.TryGetValue(part.With, out Layer[]? layers))
            throw new InvalidDataException($"There is no instrument \"{part.With}\".");

        // Mixed apart first, because the dry sound takes the part in full and the reverb only its
        // Room share.
        var played = new StereoBuffer(recipe.Rate);
        float step = part.Step * m_Beat;
        foreach (ScoreNote note in new Score(recipe.Patterns).Read(part.Notes))
        {
            // At tempo 120, a part step of 0.5 and a swing of 0.2, the note at step 3 falls on
            // beat 1.5: 0.75 s, plus 0.05 s of swing.
            float at = part.At + note.Start * step + Late(note.Start * part.Step) + part.Loose * m_Random.NextSingle();
            float factor = Loudness.Factor(part.Level + note.Level + (part.Loose > 0 ? Spread() : 0));
            Play(layers, played, at, note.Hz * raise, note.Length * step, LayerPlayer.Sides(part.Pan) * factor);
        }

        m_Sound.Add(played, 1);
        m_Sent.Add(played, part.Room);
    }

    /// <summary>Seconds by which the swing delays an off-beat note.</summary>
    private float Late(float beat) => Math.Abs(beat - MathF.Floor(beat) - 0.5f) < 0.01f ? recipe.Swing * m_Beat / 2 : 0;

    private void Play(Layer[] layers, StereoBuffer target, float at, float hz, float length, Vector2 gain)
    {
        foreach (Layer layer in layers)
            new LayerPlayer(layer, recipe.Rate, m_Random).Play(target, at, hz, length, gain);
    }

    private float Spread() => 2 * m_Random.NextSingle() - 1;

    /// <summary>Uses one channel if left and right are identical.</summary>
    private SoundClip Encode()
    {
        bool mono = m_Sound.Left.SequenceEqual(m_Sound.Right);
        int channels = mono ? 1 : 2;
        var samples = new short[m_Sound.Length * channels];
        for (int i = 0; i < m_Sound.Length; i++)
        {
            samples[i * channels] = Encode(m_Sound.Left[i]);
            if (!mono)
                samples[i * channels + 1] = Encode(m_Sound.Right[i]);
        }

        return SoundClip.Of(samples, channels, recipe.Rate);
    }

    /// <summary>
    /// Samples must lie between -1 and 1, which become -32767 and 32767.
    /// </summary>
    private static short Encode(float sample) => (short)MathF.Round(sample * short.MaxValue);
}
