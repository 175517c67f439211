using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Lets the people in a battle look up and over their shoulder to the player, who would see only hats and backs of heads. Only what is drawn
/// turns: clips and joints don't know of it.
/// </summary>
internal sealed class FigureGaze
{
    /// <summary>Radians by which a face stays turned away from the viewer, as it should still look to what the figure does.</summary>
    private const float ASIDE = .55f;

    /// <summary>The farthest turn of a neck, in radians.</summary>
    private const float NECK = 1.65f;

    /// <summary>The part of the rest of the way to the viewer by which a head tilts.</summary>
    private const float TILT = .48f;

    /// <summary>The part of the clip's own movement that is left.</summary>
    private const float OWN = .25f;

    /// <summary>Fraction of the remaining way that is covered in 1/30 s.</summary>
    private const float SPEED = .2f;

    private static readonly Vector3 s_Face = new(0, ModelMaths.Sin(FigureLook.HEAD_LEAN), ModelMaths.Cos(FigureLook.HEAD_LEAN));
    private static readonly float s_Heading = MathF.Atan2(GameView.TowardsCamera.X, GameView.TowardsCamera.Z);

    private readonly Unit m_Unit;
    private readonly FigureFacing m_Facing;
    private readonly SkinnedRenderer? m_Model;
    private readonly int m_Head = -1;

    /// <summary>Radians from north to where the head looks. It keeps to the viewer while the body turns to something else.</summary>
    private float m_Heading = s_Heading;
    private float m_Share;

    public FigureGaze(Unit unit, FigureFacing facing, List<SkinnedRenderer> models)
    {
        (m_Unit, m_Facing) = (unit, facing);
        foreach (SkinnedRenderer model in models)
        {
            for (int i = 0; i < model.Joints.Count; i++)
            {
                if (model.Joints[i].Object.Name == HeadTop.HEAD)
                    (m_Model, m_Head) = (model, i);
            }
        }
    }

    /// <param name="turn">By how many radians the figure is drawn turned to the right.</param>
    public void Update(float turn)
    {
        if (m_Model == null)
            return;
        m_Share += ((m_Unit.GetHealth().IsDead() ? 0 : 1) - m_Share) * Time.Ease(SPEED);
        Vector3 forward = m_Unit.GetTransform().Forward;
        float body = MathF.Atan2(forward.X, forward.Z) + turn;
        m_Heading += MathF.IEEERemainder(body + GetTurn(body) - m_Heading, MathF.Tau) * Time.Ease(SPEED);

        Quaternion own = TurnY(turn) * m_Model.Joints[m_Head].Rotation, upright = TurnY(m_Heading);
        Quaternion nod = Quaternion.Slerp(Quaternion.Identity, Quaternion.Inverse(TurnY(body)) * own, OWN);
        Quaternion seen = GetTilt(Vector3.Transform(s_Face, upright)) * upright * nod;
        m_Model.TurnJoint(m_Head, Quaternion.Slerp(own, seen, m_Share) * Quaternion.Inverse(own));
    }

    /// <summary>Returns by how many radians the neck turns to the right.</summary>
    private float GetTurn(float body)
    {
        float left = MathF.IEEERemainder(s_Heading - body, MathF.Tau);

        // Who has the back to the viewer keeps to one shoulder.
        if (MathF.Abs(left) > MathF.PI / 2)
            left = m_Facing.ShowsRight ? MathF.Abs(left) : -MathF.Abs(left);
        return MathF.CopySign(Math.Clamp(MathF.Abs(left) - ASIDE, 0, NECK), left);
    }

    private static Quaternion TurnY(float radians) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, radians);

    private static Quaternion GetTilt(Vector3 face)
    {
        var axis = Vector3.Cross(face, GameView.TowardsCamera);
        float length = axis.Length();
        return length < Core.Util.EPSILON ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(axis / length, MathF.Atan2(length, Vector3.Dot(face, GameView.TowardsCamera)) * TILT);
    }
}
