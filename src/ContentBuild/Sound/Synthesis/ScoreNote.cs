namespace Ironvale.ContentBuild.Sound;

/// <summary>One note of a score; start and length in steps.</summary>
internal readonly record struct ScoreNote(float Start, float Length, float Hz, float Level);
