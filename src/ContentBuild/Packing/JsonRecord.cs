using System.Text.Json;

namespace Ironvale.ContentBuild.Packing;

/// <summary>Reads a hand-written JSON file into a record, reporting errors with file and line.</summary>
internal static class JsonRecord
{
    /// <param name="source">The path relative to the content folder, for error messages.</param>
    public static T Read<T>(string path, string source, JsonSerializerOptions form)
    {
        if (!File.Exists(path))
            throw new ContentException(source, 1, "This required file is missing");
        string text = File.ReadAllText(path);
        ContentNode.Parse(source, System.Text.Encoding.UTF8.GetBytes(text)).AsRecord();
        try
        {
            return JsonSerializer.Deserialize<T>(text, form)!;
        }
        catch (JsonException error)
        {
            string problem = error.InnerException is JsonException
                ? error.Message
                : $"{error.Path?.TrimStart('$', '.')}: unknown field, or a value of the wrong type";
            throw new ContentException(source, (int)(error.LineNumber ?? 0) + 1, problem);
        }
    }
}
