namespace Ironvale.Game;

/// <summary>
/// Points its object where the pieces fly that a hit knocks off. On buildings, that is off the wall, which faces the camera, and on past whoever struck;
/// from all others they jump up and back, so that they don't cover them. Pieces are of the same size whatever the hit's: those of heavy ones are more.
/// </summary>
public sealed class FXRebound : FXInterface
{
    /// <summary>How far they go off the wall and up for each metre along it.</summary>
    private const float OFF = .8f, UP = .7f;

    private const float SCALE = 1.3f;

    /// <summary>How far they go on to the side for each metre back, as a swung blade takes them along.</summary>
    public float m_Swing;

    /// <summary>Whether they fly on past whoever was hit, as drops do.</summary>
    public bool m_Passes;

    private FXContact? m_Contact;

    /// <summary>After <see cref="FXModest"/> has scaled the hit.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    public override void OnInitialize() => m_Contact = Object.GetAbove<FXContact>();

    protected override void OnPlay(EngineObject? owner)
    {
        Vector3 way = m_Contact?.Transform.Forward ?? Transform.Forward;
        if (Util.NormalizeXZ(ref way) < Util.EPSILON)
            way = Vector3.Zero;
        Vector3 off = m_Contact?.Wall is { } facing ? way - Vector3.Dot(way, facing) * facing + facing * OFF : m_Passes ? way : -way;
        off += Vector3.Cross(Vector3.UnitY, way) * m_Swing;
        Transform.Rotation = Maths.Look(off + Vector3.UnitY * UP, Vector3.UnitY);
        Transform.LocalScale = new Vector3(SCALE / (m_Contact?.Transform.LocalScale.X ?? 1));
    }
}
