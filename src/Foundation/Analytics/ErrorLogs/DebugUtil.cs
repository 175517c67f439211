/*
 * Builds the text in the static Str builder, which Finish turns into the result, with one line per
 * topic and none for the player while the user ID is empty.
 */
namespace Ironvale.Game;

/// <summary>The header of error reports.</summary>
public static class DebugUtil
{
    /// <summary>Player, build and machine, one line each.</summary>
    public static string GetDebugInfo()
    {
        SettingsData build = SettingsData.Instance!;
        if (Played.UserID.Length > 0)
            Str.AddLine("UID: ", Played.UserID);
        Str.AddLine($"SVN: {build.GetSvnRevision()} TC: {build.GetTeamCityBuildNum()} ENV: {build.GetBuildEnv()}");
        Str.AddLine($"DEV: {Device.Model}, {Device.Name}");
        Str.AddLine($"CPU: {Device.Processor}, {Device.Memory} MB");
        Str.AddLine($"GPU: {Device.GraphicsName}, {Device.GraphicsText}");
        Str.AddLine($"OS: {Device.Os}");
        Str.Add($"QLTY: {QualityManager.GetQuality()} {Display.Width}x{Display.Height}");
        // The quality line has no line break of its own, so the address brings one and the text
        // doesn't end in a break.
        if (ELogs.IsEnabled())
            Str.Add("\n" + ELogs.ViewAddress);
        return Str.Finish();
    }
}
