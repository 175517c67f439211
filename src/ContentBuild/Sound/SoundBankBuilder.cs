/*
 * Reads the sheets, renders or loads each take, and gathers the takes into a bank. Make does this
 * in order: it lists the recordings, lets Record fill them in parallel, drops files that no
 * recording uses, and groups the rest by name. The cache needs no index, because each file name
 * carries a fingerprint of what its sound is made from. Names and Loops only read the sheets and
 * render nothing.
 */
using System.Security.Cryptography;
using System.Text;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Sound;

/// <summary>
/// Builds all sounds from the sheets in one folder. Recordings are cached and rendered again only when their recipe changes.
/// </summary>
public static class SoundBankBuilder
{
    /// <summary>Increment when the synthesizer's output changes.</summary>
    private const int SYNTHESIZER = 2;

    /// <summary>Increment when the format of the bank changes.</summary>
    private const int FORMAT = 3;
    private const string BANK = "Sounds";

    public const string FILE = BANK + ".bank";

    /// <summary>The sheets' folder below the content folder.</summary>
    public const string FOLDER = "sounds";

    /// <summary>Returns the sound bank file, as <see cref="SoundBankFile"/> reads it.</summary>
    /// <param name="sheets">The folder with the sheets.</param>
    /// <param name="work">The cache folder for recordings; it must contain nothing else.</param>
    public static AssetFile Find(string sheets, string work) =>
        new("", FILE, string.Join('\n', [$"{SYNTHESIZER} {FORMAT}", .. Sheets(sheets).Select(File.ReadAllText)]), () => Build(sheets, work))
        {
            Source = FOLDER,
        };

    /// <summary>Builds the bank as an object, for immediate playback.</summary>
    public static SoundBank Make(string sheets, string work)
    {
        Directory.CreateDirectory(work);
        SoundSheet[] all = [.. Sheets(sheets).Select(SoundSheet.Read)];
        // Instruments are shared by all sheets, so a name that occurs twice, even in different
        // sheets, throws here.
        Dictionary<string, Layer[]> instruments = all.SelectMany(sheet => sheet.Instruments).ToDictionary();
        // Kept as an array because Record writes into these very objects; a lazy query would
        // create new, empty ones for the later steps.
        Recording[] recordings = [.. all.SelectMany(sheet => sheet.Sounds.SelectMany(sound => Recording.Of(sheet, sound.Key, sound.Value)))];
        // Sounds with the most parts are handed out first, so that a slow one is less likely to
        // hold up the end alone. Each call changes only its own recording and merely reads the
        // instruments.
        Parallel.ForEach(recordings.OrderByDescending(recording => recording.Recipe.Parts.Length), recording => Record(recording, instruments, work));
        // Must follow the recording, since it keeps just the files whose paths Record has set.
        DropOld(work, recordings);
        return new SoundBank
        {
            Name = BANK,
            Buses = [.. all.SelectMany(sheet => sheet.Buses)],
            Snapshots = [.. all.SelectMany(sheet => sheet.Snapshots)],
            Groups = [.. recordings.GroupBy(recording => recording.Name).Select(Group)],
        };
    }

    /// <summary>Returns the names by which the game finds sounds.</summary>
    public static HashSet<string> Names(string sheets)
    {
        SoundSheet[] all = [.. Sheets(sheets).Select(SoundSheet.Read)];
        HashSet<string> buses = [.. all.SelectMany(sheet => sheet.Buses).Select(bus => bus.Name)];
        // A bus may be defined in another sheet than the sounds that use it, so all are collected
        // before the check. A sheet without sounds may name an unknown bus.
        if (Array.Find(all, sheet => sheet.Sounds.Count > 0 && !buses.Contains(sheet.Bus)) is { } lost)
            throw lost.Error("", $"There is no bus \"{lost.Bus}\"; expected one of {string.Join(", ", buses)}");
        // Sounds with 0 takes get no recordings and so no group in the bank; their names are left
        // out here as well.
        return [.. all.SelectMany(sheet => sheet.Sounds).Where(sound => sound.Value.Takes > 0).Select(sound => sound.Key)];
    }

    /// <summary>Returns the names of the sounds that play until they are stopped.</summary>
    public static HashSet<string> Loops(string sheets) =>
        [.. Sheets(sheets).SelectMany(static sheet => SoundSheet.Read(sheet).Sounds)
            .Where(static sound => sound.Value.Loop > 0).Select(static sound => sound.Key)];

    private static byte[] Build(string sheets, string work)
    {
        using var file = new MemoryStream();
        SoundBankFile.Write(Make(sheets, work), file);
        return file.ToArray();
    }

    /// <summary>
    /// The fixed order keeps the version text and the order within the bank the same from run to
    /// run. A missing folder counts as one without sheets.
    /// </summary>
    private static IEnumerable<string> Sheets(string folder) =>
        Directory.Exists(folder) ? Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal) : [];

    /// <summary>
    /// Sets File and Clip, from the cache if possible. Any failure, in reading as in rendering, is
    /// reported as an error of the sheet that holds the sound.
    /// </summary>
    private static void Record(Recording recording, Dictionary<string, Layer[]> instruments, string work)
    {
        try
        {
            recording.File = Path.Combine(work, $"{recording.Name}-{Fingerprint(recording, instruments)}.wav");
            // The name alone decides: a changed recipe leads to another fingerprint and so to a
            // file that doesn't exist yet.
            if (File.Exists(recording.File))
            {
                recording.Clip = WavFile.Read(File.ReadAllBytes(recording.File));
            }
            else
            {
                recording.Clip = new Synthesizer(recording.Recipe, instruments, recording.Take).Make(recording.Loudness);
                File.WriteAllBytes(recording.File, WavFile.Write(recording.Clip.GetSamples(), recording.Clip.Channels, recording.Clip.Rate));
            }

            recording.Clip.Name = Path.GetFileNameWithoutExtension(recording.File);
        }
        catch (Exception error)
        {
            throw recording.Sheet.Error(recording.Name, $"The sound {recording.Name} can't be rendered: {error.Message}");
        }
    }

    /// <summary>
    /// Covers all that shapes the samples: synthesizer version, take, loudness, recipe and the
    /// instruments it uses. Changing an instrument therefore renders anew the sounds that play it,
    /// and no others.
    /// </summary>
    private static string Fingerprint(Recording recording, Dictionary<string, Layer[]> instruments)
    {
        // A part whose With names no instrument adds an empty list instead of failing.
        IEnumerable<Layer[]> used = recording.Recipe.Parts.Select(part => instruments.GetValueOrDefault(part.With, []));
        string text = $"{SYNTHESIZER} {recording.Take} {recording.Loudness} {SoundSheet.Fingerprint(recording.Recipe, used)}";
        // Eight bytes of the hash give 16 hexadecimal digits.
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)), 0, 8);
    }

    private static void DropOld(string work, Recording[] recordings)
    {
        // Paths are compared as texts, which works because both sides start with the same work
        // folder. Every other .wav file in it is deleted.
        foreach (string file in Directory.GetFiles(work, "*.wav").Except(recordings.Select(recording => recording.File)))
            File.Delete(file);
    }

    /// <summary>
    /// All takes of a name become variations of one group, whose settings come from the first
    /// recording. A recipe's gap of 0 means that the sheet's gap applies.
    /// </summary>
    private static SoundGroup Group(IGrouping<string, Recording> recordings)
    {
        Recording first = recordings.First();
        return new SoundGroup
        {
            Name = first.Name,
            Bus = first.Sheet.Bus,
            Voices = first.Recipe.Voices,
            Gap = first.Recipe.Gap > 0 ? first.Recipe.Gap : first.Sheet.Gap,
            Variations = [.. recordings.Select(recording => recording.Variation())],
        };
    }
}
