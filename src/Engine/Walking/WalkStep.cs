using System.Text.RegularExpressions;

namespace Ironvale.Engine;

/// <summary>One line of a walk: a command and its arguments. Quotes group an argument with spaces.</summary>
internal sealed partial record WalkStep(int Line, string Text, string Command, string[] Words)
{
    /// <summary>Skips empty lines and those that start with "#".</summary>
    public static List<WalkStep> Read(IEnumerable<string> lines)
    {
        var steps = new List<WalkStep>();
        int number = 0;
        foreach (string line in lines)
        {
            number++;
            string[] words = [.. WordPattern().Matches(line).Select(match => match.Groups[1].Success ? match.Groups[1].Value : match.Value)];
            if (words.Length > 0 && !words[0].StartsWith('#'))
                steps.Add(new WalkStep(number, line.Trim(), words[0], words[1..]));
        }

        return steps;
    }

    public string Word(int index) => index < Words.Length ? Words[index] : throw new WalkException($"\"{Command}\" needs more arguments");

    [GeneratedRegex("\"([^\"]*)\"|\\S+")]
    private static partial Regex WordPattern();
}
