namespace Ironvale.Game;

/// <summary>Shows the backs of birds to the viewer of a battle, who would see only one wing of those that fly across the view.</summary>
internal static class BirdTilt
{
    private const string WING = "bn_wingL01", HULL = "bn_hull01";

    /// <summary>Radians.</summary>
    private const float ANGLE = .5f;

    private static readonly Quaternion s_Tilt =
        Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, GameView.TowardsCamera)), ANGLE);

    /// <summary>Only what is drawn turns, and only if it has wings.</summary>
    public static void Apply(SkinnedRenderer model)
    {
        if (model.Joints.Any(static joint => joint.Object.Name == WING))
            model.TurnJoint(model.Joints.Select(static joint => joint.Object.Name).ToList().IndexOf(HULL), s_Tilt);
    }
}
