/*
 * Loads the build settings on first use and keeps them for later reads.
 */
namespace Ironvale.Game;

/// <summary>Provides the build settings.</summary>
public sealed class SettingsData : Singleton<SettingsData>
{
    private BuildSettings? m_Settings;

    /// <summary>
    /// A missing resource gives a default BuildSettings, so the getters needn't check for null.
    /// </summary>
    private BuildSettings Settings => m_Settings ??= Resources.Load<BuildSettings>("build_settings") ?? new BuildSettings();

    public string GetBuildEnv() => Settings.build_env;

    public string GetBuildType() => Settings.build_type;

    public int GetTeamCityBuildNum() => Settings.build_num;

    public int GetSvnRevision() => Settings.svn_num;
}
