using Ironvale.ContentBuild.Models.Cast;

namespace Ironvale.ContentBuild.Images;

/// <summary>How somebody stands in a picture.</summary>
/// <param name="Clip">For all but the arms.</param>
internal sealed record CrewPose(string Clip, Posture Posture)
{
    public string GetClip(string content) => Path.Combine(content, "clips", Clip + ".json");

    /// <summary>Changes with the pose, for the cache.</summary>
    public string GetVersion(string content) => $"{this} {File.ReadAllText(GetClip(content))}";
}
