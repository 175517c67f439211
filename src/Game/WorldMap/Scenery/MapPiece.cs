using System.Collections;

namespace Ironvale.Game;

/// <summary>Shows one of several models, always the same one at the same place, and lets it spring up.</summary>
public sealed class MapPiece : Behaviour
{
    private const float GROW_SECONDS = .45f, OVERSHOOT = 1.7f;

    [Authored] private Template[] m_Models = [];

    protected override void WhenStarted()
    {
        Hex cell = Hex.Near(Util.Vector3To2(Transform.Position) + new Vector2(Hex.HALF_WIDTH / 4, 0));
        Run(Grow(World.Copy(m_Models[Math.Abs(cell.Column * 2 + cell.Row * 5 + 100) % m_Models.Length], Transform).Transform));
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
