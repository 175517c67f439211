using System.Text.Json;
using System.Text.Json.Serialization;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Sound;

/// <summary>One file of sounds that share a bus, a loudness and instruments.</summary>
public sealed class SoundSheet
{
    private static readonly JsonSerializerOptions s_Form = new()
    {
        IncludeFields = true,
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter(JsonNamingPolicy.CamelCase) },
    };

    public string Bus = "";

    /// <summary>The faction these sounds are for, if factions have different ones; empty for all.</summary>
    public string Style = "";

    /// <summary>Decibels below full scale.</summary>
    public float Loudness = -20;

    /// <summary>The default minimum seconds between two starts of the same sound.</summary>
    public float Gap;

    /// <summary>Usable in all sheets.</summary>
    public Dictionary<string, Layer[]> Instruments = [];
    public Dictionary<string, SoundRecipe> Sounds = [];

    /// <summary>The mixer setup, which is defined in one sheet.</summary>
    public SoundBus[] Buses = [];
    public SoundSnapshot[] Snapshots = [];

    private string m_Path = "";

    private string Source => $"{SoundBankBuilder.FOLDER}/{Path.GetFileName(m_Path)}";

    public static SoundSheet Read(string path)
    {
        var sheet = new SoundSheet { m_Path = path };
        SoundSheet read = JsonRecord.Read<SoundSheet>(path, sheet.Source, s_Form);
        read.m_Path = path;
        return read;
    }

    /// <summary>Creates an error located at the sound, or at the sheet if no sound has that name.</summary>
    internal ContentException Error(string sound, string problem)
    {
        ContentNode text = ContentNode.Parse(Source, File.ReadAllBytes(m_Path));
        return (text["sounds"]?[sound] ?? text).Error(problem);
    }

    /// <summary>Returns everything that affects how a recipe sounds, as text.</summary>
    internal static string Fingerprint(SoundRecipe recipe, IEnumerable<Layer[]> instruments) =>
        JsonSerializer.Serialize(new { recipe, instruments }, s_Form);
}
