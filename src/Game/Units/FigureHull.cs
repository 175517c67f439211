namespace Ironvale.Game;

/// <summary>
/// The hull of a machine or bird, which leans as it is pushed. Birds show the viewer of a battle their backs, as one would see only one wing of those
/// that fly across the view; and machines their sides, which rotors would hide. Only what is drawn turns.
/// </summary>
internal sealed class FigureHull
{
    private const string WING = "bn_wingL01", ROTOR = "bn_rotor01", HULL = "bn_hull01";

    private static readonly Quaternion s_Bird = TowardsViewer(.5f), s_Machine = TowardsViewer(-.24f);

    private readonly SkinnedRenderer m_Model;
    private readonly int m_Joint;
    private readonly Quaternion m_Tilt;

    private FigureHull(SkinnedRenderer model, List<string> joints)
    {
        (m_Model, m_Joint) = (model, joints.IndexOf(HULL));
        m_Tilt = joints.Contains(WING) ? s_Bird : joints.Contains(ROTOR) ? s_Machine : Quaternion.Identity;
        if (!m_Tilt.IsIdentity)
            Lean(Quaternion.Identity);
    }

    /// <returns>Null if the figure has none.</returns>
    public static FigureHull? Find(List<SkinnedRenderer> models)
    {
        foreach (SkinnedRenderer model in models)
        {
            List<string> joints = [.. model.Joints.Select(static joint => joint.Object.Name)];
            if (joints.Contains(HULL))
                return new FigureHull(model, joints);
        }

        return null;
    }

    /// <param name="turn">In world space.</param>
    public void Lean(Quaternion turn) => m_Model.TurnJoint(m_Joint, turn * m_Tilt);

    private static Quaternion TowardsViewer(float radians) =>
        Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, GameView.TowardsCamera)), radians);
}
