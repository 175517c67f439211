using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Play;

/// <summary>Finds input that stays blocked, endless loads and screens with no way out.</summary>
internal sealed class ProgressWatch(PlayHost host)
{
    /// <summary>In seconds of play.</summary>
    private const double LONGEST_BLOCK = 45, LONGEST_LOAD = 240, LONGEST_VISIT = 50, LONGEST_EXIT = 180;

    private string m_Stage = "";
    private double m_Blocked;
    private double m_Confined;

    /// <summary>The names of the mode and of everything that is open in it.</summary>
    public static IEnumerable<string> Places => World.All<Screen>().Where(static screen => screen.IsOpen())
        .Select(static screen => screen.Type == ScreenType.None ? screen.GetType().Name : $"{screen.Type}").Order()
        .Prepend($"{GameFlowManager.GetMode()} mode");

    /// <summary>True once the monkey has been in the same menus for so long that it should look for the way out.</summary>
    public bool IsTimeToLeave => m_Confined > LONGEST_VISIT;

    /// <summary>True if no page, lesson or load keeps the player from the world.</summary>
    public static bool IsFree =>
        GameFlowManager.GetMode() is GameMode.Base or GameMode.WorldMap && !PlayHost.IsLoading && IsWorldReachable && Time.Scale > 0
        && !TopDownCameraManager.IsLocked() && !Game.UI.Util.IsAnyMenuOpen() && !TutorialChunkPlayer.IsPlaying()
        && ScreenManager.Get().IsScreenOpen(ScreenType.NonCombatHUD);

    private static bool IsWorldReachable =>
        new[] { .15f, .3f, .5f, .7f, .85f }.Select(static share => new Vector2(Display.Width * share, Display.Height * .5f))
            .Any(static point => !ClickTarget.IsCovered(point) && !InterceptInputBehaviour.IgnoreInput(point));

    /// <summary>Changes while the game moves on, even if the player isn't free.</summary>
    private static string Stage => $"{GameFlowManager.GetMode()} {TutorialFollower.Position} {BattleTimer.Get()?.GetRemainingTime():F0}";

    /// <param name="seconds">The time since the last check.</param>
    public void Check(double seconds)
    {
        bool hasMovedOn = m_Stage != Stage || IsFree;
        bool takesInput = IsWorldReachable || ClickTarget.FindInUI().Exists(static target => target.IsUsable) || TutorialPrompts.Find(default) != null;
        m_Stage = Stage;
        m_Confined = hasMovedOn ? 0 : m_Confined + seconds;
        m_Blocked = hasMovedOn || takesInput || PlayHost.IsLoading ? 0 : m_Blocked + seconds;
        if (host.LoadingTime > LONGEST_LOAD)
            throw new PlayFault($"Loading doesn't end; it waits for {string.Join(", ", LoadingManager.Get().Loading)}");
        if (m_Blocked > LONGEST_BLOCK)
            throw new PlayFault($"Input stays blocked: {Describe()}");
        if (m_Confined > LONGEST_VISIT + LONGEST_EXIT && !PlayHost.IsLoading)
            throw new PlayFault($"No way out: {Describe()}");
    }

    private static string Describe() =>
        $"tutorial at {TutorialFollower.Position}, world reachable {IsWorldReachable}, camera locked {TopDownCameraManager.IsLocked()}, "
        + $"menu open {Game.UI.Util.IsAnyMenuOpen()}, time scale {Time.Scale}, "
        + $"buttons {string.Join(", ", ClickTarget.FindInUI().Take(12).Select(static target => target.Object.Path))}";
}
