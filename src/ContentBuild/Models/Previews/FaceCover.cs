using Ironvale.ContentBuild.Models.Cast;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Models;

/// <summary>
/// Measures how much of the faces of people in battles is hidden by what they hold or carry, which makes them unrecognizable. Each clip is looked at
/// from eight sides.
/// </summary>
internal static class FaceCover
{
    private const int SIDES = 8, MOMENTS = 4;

    /// <summary>Fewer pixels are a face in profile, on which nobody misses an eye.</summary>
    private const int SMALLEST = 24;

    /// <summary>What soldiers do for most of a battle. Winners turn to the viewer.</summary>
    private static readonly string[] s_States = ["Idle", "Fidget", "Move", "Attack", "SpecialAttack", "Taunt", "Hit", "Ready", "Urge", "Hold", "Guard"],
        s_SquadStates = ["Shouldered", "Charge", "Sprint", "Scratch", "Rest"],
        s_Cheers = ["Hurrah", "Leap", "Sway"];

    private static readonly string[] s_Features = [Bones.EYES, Bones.CALM, Bones.JOY, Bones.HURT];

    /// <summary>Returns the hidden share of the face for each soldier and clip, from its worst side, averaged over the clip. The worst come first.</summary>
    public static IEnumerable<(string Model, string Clip, int Side, float Hidden)> FindWorst(string content) =>
        SoldierClips.Find(content).AsParallel()
            .Where(static pair => pair.States.Any(state => s_States.Contains(state) || s_Cheers.Contains(state) || IsOfSquad(pair.Recipe, state)))
            .Select(pair =>
            {
                AnimationClip clip = ClipSheet.Read(Path.Combine(content, "clips", pair.Clip + ".json"));
                bool isCheer = pair.States.Any(s_Cheers.Contains);
                IEnumerable<int> sides = isCheer ? [SIDES / 2] : Enumerable.Range(0, SIDES);
                (int side, float hidden) = Measure(ModelCatalogue.Make(pair.Recipe), clip, sides).DefaultIfEmpty().MaxBy(static view => view.Hidden);
                return (pair.Recipe.Name, pair.Clip, side, hidden);
            })
            .OrderByDescending(static found => found.hidden);

    /// <summary>Whether a squad is often seen in that state. Heroes never are.</summary>
    private static bool IsOfSquad(ModelRecipe recipe, string state) =>
        s_SquadStates.Contains(state) && recipe.Name.StartsWith("Troop_", StringComparison.Ordinal);

    /// <summary>Returns the hidden share of the face from each side, averaged over the clip, except for those from which the face isn't seen.</summary>
    /// <remarks>Pennants make way for faces by themselves.</remarks>
    private static IEnumerable<(int Side, float Hidden)> Measure(Model model, AnimationClip clip, IEnumerable<int> sides)
    {
        bool[] isHead = [.. model.Joints.Select((_, joint) => IsBelow(model, joint, Bones.HEAD))];
        bool[] isFace = [.. model.Joints.Select(static joint => s_Features.Contains(joint.Name))];
        bool[] isBody = [.. model.Joints.Select((joint, i) => !isHead[i] && joint.Name != Bones.PENNANT)];
        if (!isFace.Contains(true))
            yield break;
        foreach (int side in sides)
        {
            int whole = 0, seen = 0;
            for (int i = 0; i < MOMENTS; i++)
            {
                Mesh figure = ModelPoser.InBattle(model, clip, i / (float)MOMENTS, ViewerPose.Away + side * MathF.Tau / SIDES, fights: false);
                var view = new FaceView(figure, isFace);
                whole += view.Draw(isHead);
                seen += view.Draw(isBody);
            }

            if (whole >= SMALLEST * MOMENTS)
                yield return (side, 1 - seen / (float)whole);
        }
    }

    private static bool IsBelow(Model model, int joint, string above)
    {
        while (joint >= 0 && model.Joints[joint].Name != above)
            joint = model.Joints[joint].Parent;
        return joint >= 0;
    }
}
