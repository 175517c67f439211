using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>The direction from which the player always sees bases and battles, as set in the template <c>CameraRig</c>.</summary>
public static class GameView
{
    /// <summary>Degrees below the horizon.</summary>
    public const float PITCH = 50;

    /// <summary>Degrees from north to east.</summary>
    public const float HEADING = 35;

    /// <summary>The direction in which the camera looks, on the ground.</summary>
    public static Vector2 Away { get; } = new(Sin(HEADING), Cos(HEADING));

    public static Vector3 TowardsCamera { get; } = V(-Sin(HEADING) * Cos(PITCH), Sin(PITCH), -Cos(HEADING) * Cos(PITCH));
}
