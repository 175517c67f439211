/*
 * Builds addresses and hands them to App.OpenUrl, and offers helpers for escaping and hashing
 * text.
 */
using System.Security.Cryptography;
using System.Text;

namespace Ironvale.Game.Core;

/// <summary>Opens external applications: the player's browser and mail program, and the game's store page.</summary>
public static class CoreWebUtil
{
    public static void OpenWebpage(string address) => App.OpenUrl(address);

    public static void OpenEmail(string address, string subject, string body) =>
        App.OpenUrl(Str.Build("mailto:", address, "?subject=", MakeSafeString(subject), "&body=", MakeSafeString(body)));

    public static void ShowRate() => App.OpenUrl("market://details?id=" + App.Id);

    /// <summary>
    /// Turns "a &amp; b" into "a%20%26%20b", so that an ampersand in a mail's subject does not
    /// begin a new field.
    /// </summary>
    public static string MakeSafeString(string text) => Uri.EscapeDataString(text);

    /// <summary>
    /// Returns 32 digits; the caller keeps ownership of md5.
    /// </summary>
    public static string GetMd5Hash(MD5 md5, string input) => Convert.ToHexStringLower(md5.ComputeHash(Encoding.UTF8.GetBytes(input)));
}
