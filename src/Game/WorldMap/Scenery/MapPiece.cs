using System.Collections;

namespace Ironvale.Game;

/// <summary>Shows one of several models, a different one on each area of an island, and lets it spring up.</summary>
public sealed class MapPiece : Behaviour
{
    private const float GROW_SECONDS = .45f, OVERSHOOT = 1.7f;

    [Authored] private Template[] m_Models = [];

    protected override void WhenStarted()
    {
        // The areas of an island are numbered one after another.
        int area = WorldMapManager.Get()!.GetAreas().MinBy(area => Vector3.Distance(area.Node.Transform.Position, Transform.Position))!.Data.m_AreaID;
        Run(Grow(World.Copy(m_Models[area % m_Models.Length], Transform).Transform));
    }

    private static IEnumerator Grow(Transform model)
    {
        for (float left = 1; left > 0; left -= Time.Step / GROW_SECONDS)
        {
            model.LocalScale = new Vector3(MathF.Max(1 - left * left * ((OVERSHOOT + 1) * left - OVERSHOOT), .01f));
            yield return null;
        }

        model.LocalScale = Vector3.One;

        // Its shadow need not be drawn again each frame.
        model.Object.GetBelow<Renderer>()?.IsStatic = true;
    }
}
