namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>What a part of a model is made of, as one sees on pages. The numbers are those in Brask/Fabrics.glsl.</summary>
internal enum Fabric
{
    Paint,
    Cloth,
    Wool,
    Leather,
    Metal,
    Skin,
    Hair,
    Eye,
}
