namespace Ironvale.Game;

/// <summary>
/// Shows the backs of birds to the viewer of a battle, who would see only one wing of those that fly across the view; and the sides of machines, whose
/// rotors would hide them.
/// </summary>
internal static class FlyerTilt
{
    private const string WING = "bn_wingL01", ROTOR = "bn_rotor01", HULL = "bn_hull01";

    private static readonly Quaternion s_Bird = TowardsViewer(.5f), s_Machine = TowardsViewer(-.24f);

    /// <summary>Only what is drawn turns, and only if it has wings or rotors.</summary>
    public static void Apply(SkinnedRenderer model)
    {
        List<string> joints = [.. model.Joints.Select(static joint => joint.Object.Name)];
        if (joints.Contains(WING))
            model.TurnJoint(joints.IndexOf(HULL), s_Bird);
        else if (joints.Contains(ROTOR))
            model.TurnJoint(joints.IndexOf(HULL), s_Machine);
    }

    private static Quaternion TowardsViewer(float radians) =>
        Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, GameView.TowardsCamera)), radians);
}
