namespace Ironvale.Game;

/// <summary>A gun on the roof of a building, which blackens, leans and tilts with it. Its joints stay, as its shots start there.</summary>
/// <param name="side">To which one it tilts: 1 or -1.</param>
internal sealed class MountedGun(Unit gun, float side)
{
    /// <summary>The joint on which all others hang.</summary>
    private const int ROOT = 0;

    /// <summary>For each step of damage: the share of paint that is left, and the degrees by which it tilts.</summary>
    private static readonly float[] s_Paint = [1, .92f, .78f, .6f], s_Tilts = [0, 0, 9, 20];

    private readonly SkinnedRenderer? m_Model = gun.Object.GetBelow<SkinnedRenderer>();
    private Material? m_Paint;

    public void Show(int step, Transform building, Mesh intact)
    {
        if (!m_Model.Exists())
            return;
        BurntPaint.Set(m_Paint ??= BurntPaint.Cover(m_Model), s_Paint[step], dust: 0);
        Vector3 lean = ModelScars.GetLean(intact, building.ToLocal(gun.GetPosition()), step);
        gun.Get<FigureLook>()?.CarrierShift = Vector3.Transform(lean, building.Rotation);
        m_Model.TurnJoint(ROOT, Quaternion.CreateFromAxisAngle(m_Model.Transform.Forward, float.DegreesToRadians(s_Tilts[step] * side)));
    }
}
