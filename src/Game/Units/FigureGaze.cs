using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Lets the people in a battle look up and over their shoulder to the player, who would see only hats and backs of heads. Only what is drawn
/// turns: clips and joints don't know of it.
/// </summary>
internal sealed class FigureGaze
{
    /// <summary>Fraction of the remaining way that is covered in 1/30 s.</summary>
    private const float SPEED = .2f;

    private readonly Unit m_Unit;
    private readonly FigureFacing m_Facing;
    private readonly SkinnedRenderer? m_Model;
    private readonly int m_Head = -1;

    /// <summary>Radians from north to where the head looks. It keeps to the viewer while the body turns to something else.</summary>
    private float m_Heading = ViewerPose.Heading;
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
        m_Heading += MathF.IEEERemainder(body + ViewerPose.GetNeckTurn(body, m_Facing.ShowsRight) - m_Heading, MathF.Tau) * Time.Ease(SPEED);

        Quaternion own = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn) * m_Model.Joints[m_Head].Rotation;
        Quaternion seen = ViewerPose.TurnHead(own, body, m_Heading);
        m_Model.TurnJoint(m_Head, Quaternion.Slerp(own, seen, m_Share) * Quaternion.Inverse(own));
    }
}
