/*
 * Loads GLSL text by name and prepares it for compiling. Find reads the text with its includes
 * pasted in, and the constructor takes the settings out of it and lists the uniforms with their
 * property ids. Stage then puts the version, the defines and the shared code in front of the
 * stored text. That text stays as it was at construction, while the shared code is read again on
 * each call to Stage.
 */
using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;

namespace Ironvale.Engine;

/// <summary>
/// A shader's source with its includes expanded. One file holds both stages, under "#ifdef VERTEX" and "#ifdef FRAGMENT"; "varying"
/// declares what the first passes to the second.
/// </summary>
internal sealed partial class ShaderSource
{
    private const string EMBEDDED = "Shaders/";
    private const string VERTEX = "Engine/Vertex.glsl";
    private const string MATHS = "Engine/Maths.glsl";
    private const string MAIN = "void main()";

    private readonly Dictionary<string, string> m_Settings = [];

    private ShaderSource(string text)
    {
        Text = SettingPattern().Replace(text, match =>
        {
            m_Settings[match.Groups[1].Value] = match.Groups[2].Value.Trim();
            return "";
        });
        // The shared vertex code is scanned too, as Stage adds it to the vertex stage. It comes
        // first, so its declaration wins over a later one of the same name. Conditional blocks are
        // not evaluated, so uniforms of both stages and of all variants are listed.
        Uniforms = [.. UniformPattern().Matches(Read(VERTEX) + Text).Select(Read).DistinctBy(u => u.Name)];
    }

    public string Text { get; }

    public IReadOnlyList<ShaderUniform> Uniforms { get; }

    /// <summary>Returns the value of "#pragma NAME VALUE", or null.</summary>
    public string? Setting(string name) => m_Settings.GetValueOrDefault(name);

    /// <summary>Searches the game's folders first, then the engine's embedded shaders.</summary>
    public static ShaderSource? Find(string name) => Read(name + ".glsl") is { } text ? new ShaderSource(text) : null;

    /// <summary>Returns the names of all shaders, without files that have at most one stage and are only included.</summary>
    public static IEnumerable<string> FindNames()
    {
        IEnumerable<string> files = Shader.Folders.SelectMany(
            static folder => Directory.GetFiles(folder, "*.glsl", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(folder, file)));
        IEnumerable<string> embedded = Assembly.GetExecutingAssembly().GetManifestResourceNames()
            .Where(static name => name.StartsWith(EMBEDDED)).Select(static name => name[EMBEDDED.Length..]);
        // With forward slashes, a game file and an embedded shader of the same path count as one.
        return files.Select(static path => path.Replace('\\', '/')).Concat(embedded).Distinct().Where(static path => HasBothStages(Read(path)!))
            .Select(static path => path[..^".glsl".Length]);
    }

    /// <summary>
    /// The two positions differ only if there are at least two entry points; with none, both are
    /// −1.
    /// </summary>
    private static bool HasBothStages(string text) => text.IndexOf(MAIN, StringComparison.Ordinal) != text.LastIndexOf(MAIN, StringComparison.Ordinal);

    private static string? Read(string path)
    {
        string? text = null;
        // The first folder that has the file wins, so a game file takes the place of an embedded
        // one, even where it is included by another.
        string? file = Shader.Folders.Select(folder => Path.Combine(folder, path)).FirstOrDefault(File.Exists);
        if (file != null)
        {
            text = File.ReadAllText(file);
        }
        else if (Assembly.GetExecutingAssembly().GetManifestResourceStream(EMBEDDED + path) is { } stream)
        {
            using var reader = new StreamReader(stream);
            text = reader.ReadToEnd();
        }

        // Included files go through this method as well, so nested includes are expanded. A
        // missing include throws, whereas a missing file at the top gives null.
        return text == null ? null : IncludePattern().Replace(text, match =>
            Read(match.Groups[1].Value) ?? throw new FileNotFoundException($"{path} includes {match.Groups[1].Value}, which doesn't exist"));
    }

    private static ShaderUniform Read(Match match)
    {
        UniformKind kind = match.Groups["type"].Value switch
        {
            "float" => UniformKind.Float,
            "vec2" => UniformKind.Vector2,
            "vec3" => UniformKind.Vector3,
            "vec4" => UniformKind.Vector4,
            "mat4" => UniformKind.Matrix,
            "sampler2DShadow" => UniformKind.ShadowMap,
            _ => UniformKind.Texture,
        };
        string name = match.Groups["name"].Value, length = match.Groups["length"].Value;
        return new ShaderUniform(name, Shader.Property(name), kind, length.Length == 0 ? 1 : int.Parse(length), ReadDefault(match.Groups["default"].Value));
    }

    /// <summary>Parses "vec3(1, .5, 0)", "vec4(1)" or ".5".</summary>
    private static Vector4 ReadDefault(string text)
    {
        float[] numbers = [.. NumberPattern().Matches(text).Select(n => float.Parse(n.Value, CultureInfo.InvariantCulture))];
        // A single number fills all components, as in GLSL. Otherwise missing ones are zero:
        // "vec3(1, .5, 0)" gives (1, 0.5, 0, 0).
        return numbers.Length switch
        {
            0 => Vector4.Zero,
            1 => new Vector4(numbers[0]),
            _ => new Vector4(numbers[0], numbers[1], numbers.ElementAtOrDefault(2), numbers.ElementAtOrDefault(3)),
        };
    }

    /// <summary>Returns the compilable source of one stage.</summary>
    public string Stage(string stage, int pass, IEnumerable<string> variant)
    {
        // GLSL requires the version ahead of all other code, and the defines must precede the code
        // whose conditions test them.
        var text = new StringBuilder("#version 330\n");
        text.Append("#define ").Append(stage).Append('\n');
        text.Append("#define PASS ").Append(pass).Append('\n');
        text.Append("#define LOD ").Append(Shader.MaximumLod).Append('\n');
        foreach (string name in variant)
            text.Append("#define ").Append(name).Append('\n');
        text.Append("#define varying ").Append(stage == "VERTEX" ? "out" : "in").Append('\n');
        text.Append(Read(MATHS));
        if (stage == "VERTEX")
            text.Append(Read(VERTEX));
        return text.Append(Text).ToString();
    }

    [GeneratedRegex(@"^\s*#include\s+""([^""]+)"".*$", RegexOptions.Multiline)]
    private static partial Regex IncludePattern();

    [GeneratedRegex(@"^\s*#pragma\s+(\w+)(.*)$", RegexOptions.Multiline)]
    private static partial Regex SettingPattern();

    [GeneratedRegex(
        @"^\s*uniform\s+(?<type>float|vec2|vec3|vec4|mat4|sampler\w+)\s+(?<name>\w+)(\[(?<length>\d+)\])?(\s*=\s*(?<default>[^;]+))?;", RegexOptions.Multiline)]
    private static partial Regex UniformPattern();

    /// <summary>
    /// The lookbehind rejects digits right after a letter, digit or dot, so the 3 of "vec3" is not
    /// taken for a value.
    /// </summary>
    [GeneratedRegex(@"(?<![\w.])-?(\d+\.?\d*|\.\d+)")]
    private static partial Regex NumberPattern();
}
