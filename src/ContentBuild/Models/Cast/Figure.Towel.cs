using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <content>The bath towel that somebody waves who had to be fished out of the sea.</content>
internal sealed partial class Figure
{
    /// <summary>Of a waved towel. Every third one is a white stripe.</summary>
    private const int FOLDS = 9;

    /// <summary>It flies up from the raised fist. A crew stands side by side, so it is short.</summary>
    private void TowelFlag()
    {
        const float LENGTH = .32f, RISE = .12f, HEIGHT = .31f;
        mesh.Soften();
        for (int i = 0; i < FOLDS; i++)
        {
            (Vector3 top, Vector3 low) = At(i);
            (Vector3 nextTop, Vector3 nextLow) = At(i + 1);
            Vector3 colour = i % 3 == 1 ? Paper : m_Posture!.TowelColour;
            mesh.Sheet(low, nextLow, nextTop, top, colour, colour * .9f);
        }

        (Vector3 Top, Vector3 Low) At(int fold)
        {
            float share = fold / (float)FOLDS;
            Vector3 top = LeftHand + V(share * LENGTH, .05f + RISE * share + .04f * Sin(share * 400), .05f * Sin(share * 560));

            // Gathered in the fist.
            return (top, top - V(0, HEIGHT * MathF.Min(.3f + 2.2f * share, 1), 0));
        }
    }
}
