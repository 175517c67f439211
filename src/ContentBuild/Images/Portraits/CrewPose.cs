using Ironvale.ContentBuild.Models.Cast;

namespace Ironvale.ContentBuild.Images;

/// <summary>How somebody stands in a picture.</summary>
/// <param name="Clip">For all but the arms.</param>
internal sealed record CrewPose(string Clip, Posture Posture);
