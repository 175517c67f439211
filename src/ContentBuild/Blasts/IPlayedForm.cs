namespace Ironvale.ContentBuild.Blasts;

/// <summary>Something that is painted moment by moment.</summary>
internal interface IPlayedForm
{
    /// <summary>Returns the moments as functions of a point, from (-1, -1) to (1, 1), whose results the shader reads as a colour.</summary>
    IEnumerable<Func<Vector2, Vector3>> Play();
}
