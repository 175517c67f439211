namespace Ironvale.Game;

/// <summary>
/// Lets somebody look up and over their shoulder to the player, who would see only hats and backs of heads. Only what is drawn turns: clips and
/// joints don't know of it.
/// </summary>
public sealed class FigureHead
{
    public const string JOINT = "bn_head01";

    /// <summary>Fraction of the remaining way that is covered in 1/30 s.</summary>
    private const float SPEED = .2f;

    private readonly SkinnedRenderer m_Model;
    private readonly int m_Joint;
    private readonly Quaternion m_Roll;

    /// <summary>Radians from north to where the head looks. It keeps to the viewer while the body turns to something else.</summary>
    private float m_Heading = ViewerPose.Heading;

    private FigureHead(SkinnedRenderer model, int joint, float roll)
    {
        (m_Model, m_Joint) = (model, joint);
        m_Roll = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, roll);
    }

    /// <param name="models">Those of the whole figure.</param>
    /// <param name="roll">Radians by which the head leans to one side.</param>
    /// <returns>Null if none of the models has a head.</returns>
    public static FigureHead? Find(List<SkinnedRenderer> models, float roll = 0)
    {
        foreach (SkinnedRenderer model in models)
        {
            for (int i = 0; i < model.Joints.Count; i++)
            {
                if (model.Joints[i].Object.Name == JOINT)
                    return new FigureHead(model, i, roll);
            }
        }

        return null;
    }

    /// <param name="heading">Radians from north to where the body looks.</param>
    /// <param name="turn">By how many radians the figure is drawn turned to the right.</param>
    /// <param name="showsRight">See <see cref="FigureReveal.ShowsRight"/>.</param>
    /// <param name="share">How much of the turn is drawn.</param>
    /// <param name="aside">See <see cref="ViewerPose.ASIDE"/>.</param>
    /// <param name="twist">By how many radians the chest is turned further to the right than the body.</param>
    public void Update(float heading, float turn, bool showsRight, float share = 1, float aside = ViewerPose.ASIDE, float twist = 0)
    {
        float body = heading + turn + twist, neck = MathF.IEEERemainder(m_Heading - body, MathF.Tau);
        neck += (ViewerPose.GetNeckTurn(body, showsRight, aside) - neck) * Time.Ease(SPEED);
        m_Heading = body + Math.Clamp(neck, -ViewerPose.NECK, ViewerPose.NECK);

        Quaternion own = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn) * m_Model.Joints[m_Joint].Rotation;
        Quaternion seen = ViewerPose.TurnHead(own, body, m_Heading) * m_Roll;
        m_Model.TurnJoint(m_Joint, Quaternion.Slerp(own, seen, share) * Quaternion.Inverse(own));
    }
}
