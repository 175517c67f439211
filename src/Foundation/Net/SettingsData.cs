/*
 * Loads each of the two settings assets when it is first asked for and keeps it in a field for
 * later calls.
 */
namespace Ironvale.Game;

/// <summary>Provides the settings of the build and of its external services.</summary>
public sealed class SettingsData : Singleton<SettingsData>
{
    private BuildSettings? m_Settings;
    private ServiceSettings? m_Services;

    public ServiceSettings Services => m_Services ??= Resources.Load<ServiceSettings>("service_settings") ?? new ServiceSettings();

    /// <summary>
    /// Without the asset, only the build number is read from the resource folder; the other values
    /// stay at their defaults.
    /// </summary>
    private BuildSettings Settings =>
        m_Settings ??= Resources.Load<BuildSettings>("build_settings") ?? new BuildSettings { build_num = BuildNumber.Read(Resources.Folder) };

    public string GetBuildEnv() => Settings.build_env;

    public string GetBuildType() => Settings.build_type;

    public int GetTeamCityBuildNum() => Settings.build_num;

    public int GetSvnRevision() => Settings.svn_num;
}
