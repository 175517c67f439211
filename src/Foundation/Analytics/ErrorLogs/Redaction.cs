using System.Text.RegularExpressions;

namespace Ironvale.Game;

/// <summary>Removes the names of the computer and its user from a text that leaves the process; stack traces and I/O errors contain paths.</summary>
public sealed class Redaction(string homeFolder, string userName, string computerName)
{
    private const string HIDDEN = "~";

    private readonly Regex m_Private = new(
        string.Join('|', Match(homeFolder.TrimEnd('/', '\\'), @"(?<!\w)"), Match(userName, @"(?<=[/\\])"), Match(computerName, @"(?<!\w)")),
        RegexOptions.IgnoreCase);

    public static Redaction ForThisComputer { get; } =
        new(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), Environment.UserName, Environment.MachineName);

    public string Apply(string text) => m_Private.Replace(text, HIDDEN);

    /// <summary>An unknown name matches nothing.</summary>
    private static string Match(string name, string before) => name.Length == 0 ? "(?!)" : $@"{before}{Regex.Escape(name)}(?!\w)";
}
