/*
 * Writes the shifted camera position and the UTC time into two optional labels, at intervals
 * counted in m_Frames.
 */
namespace Ironvale.Game.Developer;

/// <summary>Labels a screenshot with the camera's position, as map coordinates, and with the time.</summary>
public sealed class ScoutGak : LoadingClientBehaviour
{
    private const int FRAMES_BETWEEN_UPDATES = 10;

    private static readonly Vector3 s_Origin = new(40.28273f, 0, -123.12074f);

    public Text? m_LatLon;
    public Text? m_LevelTime;

    private int m_Frames;

    protected override void PostLoadUpdate()
    {
        // The count starts at zero, so the first call writes at once, then every tenth.
        if (--m_Frames > 0)
            return;
        m_Frames = FRAMES_BETWEEN_UPDATES;
        Vector3 point = (TopDownCameraManager.Get()?.Transform.Position ?? Vector3.Zero) + s_Origin;
        m_LatLon?.Value = FormattableString.Invariant($"({point.X},{point.Z})");
        m_LevelTime?.Value = $"{Clock.Utc:O}";
    }
}
