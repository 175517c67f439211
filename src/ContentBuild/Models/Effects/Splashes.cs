using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// What liquids throw up where they strike. Nearly white, for the effects to give them their colour; about a metre across, and open upwards.
/// </summary>
internal sealed class Splashes : IModelSource
{
    private static readonly Vector3 s_Deep = Hex(0xC0C0CC), s_Lit = Hex(0xFFFFFF);

    public IEnumerable<ModelRecipe> Models => [new("FX_Crown", Crown)];

    /// <summary>
    /// Round tongues of uneven length that taper and curl outwards, with drops beyond them. Their feet touch, and their middle shows what was hit.
    /// </summary>
    private static void Crown(MeshBuilder m)
    {
        const int TONGUES = 7, SIDES = 6;
        m.PaintHeight = 0;
        for (int i = 0; i < TONGUES; i++)
        {
            float length = float.Lerp(.5f, 1, Chance(i, 4)), turn = (i + .3f * Chance(i, 2)) * 360f / TONGUES;
            (Vector3, float) bend = (Around(turn + 3, .21f + .1f * length, .16f * length), .075f);
            m.Tube(s_Deep, SIDES, (Around(turn, .19f, -.05f), .115f), bend);
            (Vector3, float) curl = (Around(turn + 8, .21f + .2f * length, .25f * length), .045f);
            m.Tube(s_Lit, SIDES, bend, curl, (Around(turn + 15, .21f + .27f * length, .28f * length), .018f));
            float radius = float.Lerp(.03f, .055f, Chance(i, 6));
            m.Blob(Around(turn + 19, .24f + .33f * length, .33f * length), V(radius, radius, radius), s_Lit, s_Lit, i, 0, 0);
        }
    }
}
