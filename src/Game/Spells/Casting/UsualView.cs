namespace Ironvale.Game;

/// <summary>
/// A view of the battlefield from the usual distance. Shots and planes that come in over its corners meet their targets at the same time whatever the
/// player looks at, as the real view depends on what is drawn.
/// </summary>
internal static class UsualView
{
    /// <summary>Metres from the camera to the middle of the view, and half of the ground that it shows.</summary>
    private const float DISTANCE = 42, HALF_WIDTH = 19, HALF_DEPTH = 14;

    private static readonly Vector3 s_Away = new(GameView.Away.X, 0, GameView.Away.Y), s_Right = new(GameView.Away.Y, 0, -GameView.Away.X);

    public static Vector3 Forward => -GameView.TowardsCamera;

    /// <summary>Returns the camera's place if a point on the ground is in the middle of the view.</summary>
    public static Vector3 GetEye(Vector3 middle) => middle + GameView.TowardsCamera * DISTANCE;

    /// <summary>Returns the ground in a corner of the view.</summary>
    /// <param name="corner">0 or 1 from the left to the right, and from the bottom to the top.</param>
    public static Vector3 GetCorner(Vector3 middle, Vector2 corner) =>
        middle + s_Right * (HALF_WIDTH * (2 * corner.X - 1)) + s_Away * (HALF_DEPTH * (2 * corner.Y - 1));

    /// <summary>Returns the corner of the view that is nearest to a point.</summary>
    public static Vector2 FindCorner(Vector3 middle, Vector3 point) =>
        new(Vector3.Dot(point - middle, s_Right) > 0 ? 1 : 0, Vector3.Dot(point - middle, s_Away) > 0 ? 1 : 0);
}
