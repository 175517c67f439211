/*
 * Walks through a JSON reply recursively and gathers one line per place and kind in a sorted set,
 * so that equal entries of an array merge into one.
 */
using System.Text.Json;

namespace Ironvale.Server.Tests;

/// <summary>Lists a response's keys with the types of their values, so that two versions of the server can be compared.</summary>
internal static class WireShape
{
    public static SortedSet<string> Of(string path, JsonElement response)
    {
        var lines = new SortedSet<string>(StringComparer.Ordinal);
        Add(lines, path, response);
        return lines;
    }

    /// <summary>
    /// An object's member adds its name to the place and an array's entry adds []. Names made of
    /// digits alone become #, so ids used as keys do not alter the shape: {"7":{"n":1}} at /p gives
    /// "/p object", "/p.# object" and "/p.#.n number".
    /// </summary>
    private static void Add(SortedSet<string> lines, string place, JsonElement value)
    {
        lines.Add($"{place} {GetKind(value)}");
        if (value.ValueKind == JsonValueKind.Object)
        {
            foreach (JsonProperty member in value.EnumerateObject())
                Add(lines, $"{place}.{(member.Name.All(char.IsDigit) ? "#" : member.Name)}", member.Value);
        }
        else if (value.ValueKind == JsonValueKind.Array)
        {
            foreach (JsonElement entry in value.EnumerateArray())
                Add(lines, place + "[]", entry);
        }
    }

    private static string GetKind(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.True or JsonValueKind.False => "switch",
        var kind => kind.ToString().ToLowerInvariant(),
    };
}
