using static System.MathF;

namespace Ironvale.Game;

/// <summary>
/// By how much people turn to the viewer, who would see only their hats and backs. The content tool's previews use the same numbers.
/// </summary>
public static class ViewerPose
{
    /// <summary>The width of the shade under the feet of people, as a fraction of their height. Without it, they would seem to float.</summary>
    public const float SHADE_SHARE = .55f;

    /// <summary>Factor of the colours of people seen from above. Dark suits would be blobs otherwise.</summary>
    public const float BRIGHTNESS = 1.08f;

    /// <summary>By how many degrees heads lean back in the models seen from above, or hats and hair would hide the faces.</summary>
    public const float HEAD_LEAN = 24;

    /// <summary>
    /// The farthest turn of the body, in radians, of those who work with their hands, of those who walk, and of those who fight: their blows and shots
    /// would seem to go sideways.
    /// </summary>
    public const float REVEALED = 1.1f, REVEALED_WALKING = .65f, REVEALED_FIGHTING = .7f;

    /// <summary>Radians by which a chest turns further than the hips for each radian by which these turn to the viewer.</summary>
    public const float TWIST = .6f;

    /// <summary>
    /// Radians to the right of the viewer's direction, from which on a figure shows its right side. At less, the weapon in its right hand would cover
    /// the face that looks over that shoulder.
    /// </summary>
    public const float RIGHT = .25f;

    /// <summary>Radians between the directions in which a figure and the viewer look, from which on it shows enough of its face.</summary>
    private const float SIDEWAYS = 1.9f;

    /// <summary>
    /// Radians by which a face stays turned away from the viewer, as it should still look to what the figure does, and by which it does while the
    /// figure fights.
    /// </summary>
    public const float ASIDE = .55f, ASIDE_FIGHTING = 1.2f;

    /// <summary>The farthest turn of a neck, in radians. At more, heads would seem to sit on backwards.</summary>
    public const float NECK = 1.2f;

    /// <summary>Cosines between the viewer and a face, seen from above, between which it no longer tilts up to them.</summary>
    private const float AVERTED = -.35f, TURNED = .35f;

    /// <summary>The part of the rest of the way to the viewer by which a head tilts that shows its face.</summary>
    private const float TILT = .48f;

    /// <summary>Radians by which a head bends forward whose face the viewer can't see: leaning back, it would show only the top of its hat.</summary>
    private const float BOW = .8f;

    /// <summary>The part of the clip's own movement that is left.</summary>
    private const float OWN = .25f;

    /// <summary>Heights of the camera in metres, between which people are drawn larger and larger.</summary>
    private const float NEAR = 22, FAR = 52;

    /// <summary>
    /// Heights of the camera in metres at which a soldier in a battle would be just large enough to be recognised without growth, and with all of it.
    /// </summary>
    private const float READABLE = 27.2f, READABLE_GROWN = 66.6f;

    private static readonly Vector3 s_Face = new(0, ModelMaths.Sin(HEAD_LEAN), ModelMaths.Cos(HEAD_LEAN));

    /// <summary>Radians from north to where somebody looks who faces the viewer.</summary>
    public static float Heading { get; } = Atan2(GameView.TowardsCamera.X, GameView.TowardsCamera.Z);

    /// <summary>Radians from north to where the viewer looks.</summary>
    public static float Away { get; } = Atan2(GameView.Away.X, GameView.Away.Y);

    /// <summary>Radians from north to where something looks.</summary>
    public static float GetHeading(Transform transform) => Atan2(transform.Forward.X, transform.Forward.Z);

    /// <summary>Returns how far away the camera is: 0 at its nearest, 1 from where on people don't get larger.</summary>
    public static float GetFarness() =>
        TopDownCameraManager.GetMainCamera() is { } camera ? Maths.Clamp01((camera.Transform.Position.Y - NEAR) / (FAR - NEAR)) : 0;

    /// <summary>Returns how much of their growth people in battles need to be recognised, however many they are: more than 1 if the camera is very far.</summary>
    public static float GetLeastGrowth() =>
        TopDownCameraManager.GetMainCamera() is { } camera ? (camera.Transform.Position.Y - READABLE) / (READABLE_GROWN - READABLE) : 0;

    /// <summary>Returns by how many radians the body turns to the viewer.</summary>
    /// <param name="fromView">Radians between the directions in which the figure and the viewer look.</param>
    /// <param name="most">See <see cref="REVEALED"/>.</param>
    public static float GetReveal(float fromView, float most) => most * Max(1 - fromView * fromView / (SIDEWAYS * SIDEWAYS), 0);

    /// <summary>Returns by how many radians the neck turns to the right.</summary>
    /// <param name="body">The heading of the body, in radians from north.</param>
    /// <param name="showsRight">The shoulder over which those look who have their back to the viewer.</param>
    /// <param name="aside">See <see cref="ASIDE"/>.</param>
    public static float GetNeckTurn(float body, bool showsRight, float aside = ASIDE)
    {
        float left = IEEERemainder(Heading - body, Tau);
        if (Abs(left) > PI / 2)
            left = showsRight ? Abs(left) : -Abs(left);
        return CopySign(Math.Clamp(Abs(left) - aside, 0, NECK), left);
    }

    /// <summary>Returns the rotation of a head in world space.</summary>
    /// <param name="own">What the clip gives it.</param>
    /// <param name="body">The heading of the body, in radians from north.</param>
    /// <param name="heading">The heading of the head.</param>
    public static Quaternion TurnHead(Quaternion own, float body, float heading)
    {
        Quaternion upright = TurnY(heading), nod = Quaternion.Slerp(Quaternion.Identity, Quaternion.Inverse(TurnY(body)) * own, OWN);
        float seen = Maths.Clamp01((Cos(heading - Heading) - AVERTED) / (TURNED - AVERTED));
        Quaternion bow = Quaternion.CreateFromAxisAngle(Vector3.UnitX, (1 - seen) * BOW);
        return GetTilt(Vector3.Transform(s_Face, upright), seen * TILT) * upright * bow * nod;
    }

    private static Quaternion TurnY(float radians) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, radians);

    private static Quaternion GetTilt(Vector3 face, float share)
    {
        var axis = Vector3.Cross(face, GameView.TowardsCamera);
        float length = axis.Length();
        return length < Core.Util.EPSILON ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(axis / length, Atan2(length, Vector3.Dot(face, GameView.TowardsCamera)) * share);
    }
}
