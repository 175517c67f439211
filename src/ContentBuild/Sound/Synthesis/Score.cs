namespace Ironvale.ContentBuild.Sound;

/// <summary>
/// Parses notes written as text. Each token lasts one step: "C4", "F#3", "Bb" (in the previous note's octave), "C4+E+G" (a chord), "-" (a
/// rest), "." (holds the previous note). After a note, ":3" makes it three steps long, "!" accents it and "?" softens it. "@name" inserts a
/// pattern, "@name*4" four times, "@name^5" five semitones higher. "|" is ignored.
/// </summary>
internal sealed class Score(Dictionary<string, string> patterns)
{
    private const float STRESS = 4;
    private const string TONES = "C D EF G A B";

    private readonly List<ScoreNote> m_Notes = [];
    private int m_Octave = 4;
    private float m_Now;

    /// <summary>The total length in steps.</summary>
    public float Length => m_Now;

    public List<ScoreNote> Read(string notes)
    {
        Read(notes, 0);
        return m_Notes;
    }

    /// <summary>Pitch of a single note such as "A4".</summary>
    public static float Hertz(string note) => new Score([]).Read(note)[0].Hz;

    private void Read(string notes, int raise)
    {
        foreach (string sign in notes.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            if (sign == "|")
                continue;
            if (sign[0] == '@')
                Insert(sign[1..], raise);
            else if (sign == ".")
                Prolong();
            else
                Add(sign, raise);
        }
    }

    private void Insert(string sign, int raise)
    {
        int times = Take(ref sign, '*') ?? 1;
        raise += Take(ref sign, '^') ?? 0;
        if (!patterns.TryGetValue(sign, out string? pattern))
            throw new InvalidDataException($"There is no pattern \"{sign}\".");

        for (int i = 0; i < times; i++)
            Read(pattern, raise);
    }

    /// <summary>Removes a mark and the number after it from the token, and returns the number.</summary>
    private static int? Take(ref string sign, char mark)
    {
        int at = sign.IndexOf(mark);
        if (at < 0)
            return null;

        int number = int.Parse(sign[(at + 1)..]);
        sign = sign[..at];
        return number;
    }

    private void Prolong()
    {
        for (int i = m_Notes.Count - 1; i >= 0 && m_Notes[i].Start + m_Notes[i].Length >= m_Now; i--)
            m_Notes[i] = m_Notes[i] with { Length = m_Notes[i].Length + 1 };

        m_Now++;
    }

    private void Add(string sign, int raise)
    {
        int length = Take(ref sign, ':') ?? 1;
        float level = sign.EndsWith('!') ? STRESS
            : sign.EndsWith('?') ? -STRESS
            : 0;
        if (sign[0] != '-')
        {
            foreach (string tone in sign.TrimEnd('!', '?').Split('+'))
                m_Notes.Add(new ScoreNote(m_Now, length, Pitch(tone, raise), level));
        }

        m_Now += length;
    }

    private float Pitch(string tone, int raise)
    {
        int place = TONES.IndexOf(tone[0]);
        if (place < 0)
            throw new InvalidDataException($"\"{tone}\" is not a note.");

        string rest = tone[1..];
        if (rest.StartsWith('#'))
            place++;
        else if (rest.StartsWith('b'))
            place--;

        rest = rest.TrimStart('#', 'b');
        if (rest.Length > 0)
            m_Octave = int.Parse(rest);

        return 440 * MathF.Pow(2, (place + raise - 9 + 12 * (m_Octave - 4)) / 12f);
    }
}
