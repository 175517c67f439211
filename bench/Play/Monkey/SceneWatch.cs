using System.Reflection;
using System.Text.RegularExpressions;

namespace Ironvale.Bench.Play;

/// <summary>Finds what pages leave changed in the scene behind them: cameras, light, music, running sounds and open layers.</summary>
internal sealed partial class SceneWatch
{
    /// <summary>In seconds of play; longer than any sound or animation of the interface.</summary>
    private const double LONGEST_CHANGE = 6;

    private static readonly string[] s_InterfaceSounds =
    [
        .. typeof(SoundNames).GetFields(BindingFlags.Static | BindingFlags.Public).Select(static field => (string)field.GetValue(null)!)
            .Where(static name => name.StartsWith("ui_", StringComparison.Ordinal)),
    ];

    private TopDownCameraManager? m_Scene;
    private string[]? m_Untouched;
    private double m_Calm;
    private double m_Changed;

    /// <param name="seconds">The time since the last check.</param>
    public void Check(double seconds)
    {
        if (m_Scene != TopDownCameraManager.Get())
        {
            m_Scene = TopDownCameraManager.Get();
            m_Untouched = null;
            m_Calm = 0;
        }

        bool isCalm = HudWatch.IsSettled && ProgressWatch.IsFree;
        m_Calm = isCalm ? m_Calm + seconds : 0;
        if (!isCalm)
            return;
        string[] now = [.. Describe()];
        if (m_Calm > LONGEST_CHANGE)
            m_Untouched ??= now;
        string[] changes = [.. now.Except(m_Untouched ?? now)];
        m_Changed = changes.Length > 0 ? m_Changed + seconds : 0;
        if (m_Changed > LONGEST_CHANGE)
            throw new PlayFault($"Pages left behind:\n{string.Join('\n', changes)}");
    }

    private static IEnumerable<string> Describe()
    {
        foreach (Camera camera in Camera.All)
            yield return $"{camera.Object.Path}: field of view {camera.Fov}, paused {camera.IsPaused}, at {camera.Transform.LocalPosition:F0}";
        foreach (Canvas canvas in World.All<Canvas>().Where(static canvas => canvas.Enabled && !PlayersOwn().IsMatch(canvas.Object.Path)))
            yield return $"{canvas.Object.Path} at {canvas.SortingOrder}";
        LightingManager2.GetLightingProfile(out LightingProfile profile, out int index);
        yield return $"light {profile} {index}";
        foreach ((string path, object value) in FieldReader.Read(AudioManager.Instance!)
            .Where(static field => field.Path is "AudioManager.GameState" or "AudioManager.IsMenuOpen"))
            yield return $"{path} {value}";
        foreach (string sound in s_InterfaceSounds.Where(SoundOut.IsPlaying))
            yield return $"the sound {sound}";
    }

    /// <summary>What a click on the scene itself opens, and what closes by itself.</summary>
    [GeneratedRegex("Tooltip|Context|Toast|Flights")]
    private static partial Regex PlayersOwn();
}
