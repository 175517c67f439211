using System.Text.Json;
using Ironvale.ContentBuild.Models;
using Ironvale.Engine;

namespace Ironvale.ContentBuild.Tests;

public sealed class ClipTests
{
    /// <summary>The share of a face that its owner's weapon may hide, averaged over a clip.</summary>
    private const float MOST_HIDDEN = .36f;

    /// <summary>From the middle of a fist to what it holds, as a multiple of its radius. Some hands are inside wide boxes.</summary>
    private const float WIDEST_GRIP = 1.4f;

    private static readonly JsonDocumentOptions s_Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>A misspelt joint would go unnoticed, because clips ignore joints that a model lacks.</summary>
    [Fact]
    public void Every_joint_that_a_clip_moves_belongs_to_some_model()
    {
        HashSet<string> joints = [.. ModelCatalogue.All.AsParallel().SelectMany(recipe => ModelCatalogue.Build(recipe).Joints).Select(joint => joint.Name)];
        IEnumerable<string> unknown =
            from clip in Clips()
            from joint in clip.Joints
            where !joints.Contains(joint.Name)
            select $"{clip.Name}: {joint.Name}";
        Assert.Empty(unknown);
    }

    /// <summary>A looping clip must end in its starting pose, or it jumps.</summary>
    [Fact]
    public void Looping_clips_end_in_their_starting_pose()
    {
        IEnumerable<string> open =
            from clip in Clips(loopsOnly: true)
            from joint in clip.Joints
            let gap = Gap(joint.Poses[0], joint.Poses[^1])
            where gap > .01f
            select $"{clip.Name}: {joint.Name}";
        Assert.Empty(open);
    }

    /// <summary>A hook or a shield across the face is seen for a whole fight, from one of the eight directions at least.</summary>
    [Fact]
    public void Weapons_leave_faces_free()
    {
        (string Model, string Clip, int Side, float Hidden)[] found = [.. FaceCover.FindWorst(Content())];
        Assert.NotEmpty(found);
        Assert.Empty(found.TakeWhile(static worst => worst.Hidden > MOST_HIDDEN).Select(static worst => $"{worst.Hidden:P0} {worst}"));
    }

    /// <summary>A weapon that turns around one hand leaves the other behind, and then hangs in the air beside it.</summary>
    [Fact]
    public void Weapons_lie_in_the_fists()
    {
        (string Model, string Clip, string Arm, float Gap)[] found = [.. GripCheck.FindWorst(Content())];
        Assert.NotEmpty(found);
        Assert.Empty(found.TakeWhile(static worst => worst.Gap > WIDEST_GRIP));
    }

    private static float Gap(JointPose first, JointPose last) =>
        Vector3.Distance(first.Move, last.Move) + Vector3.Distance(first.Scale, last.Scale) + 1 - MathF.Abs(Quaternion.Dot(first.Turn, last.Turn));

    private static IEnumerable<AnimationClip> Clips(bool loopsOnly = false)
    {
        foreach (string path in Directory.EnumerateFiles(Path.Combine(Content(), "clips")))
        {
            using JsonDocument text = JsonDocument.Parse(File.ReadAllText(path), s_Options);
            if (!loopsOnly || text.RootElement.TryGetProperty("loop", out _))
                yield return ClipReader.Read(Path.GetFileNameWithoutExtension(path), text.RootElement);
        }
    }

    private static string Content()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Ironvale.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "content");
    }
}
