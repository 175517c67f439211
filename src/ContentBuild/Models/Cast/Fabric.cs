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

    /// <summary>Wood whose fibres run along the x axis. The next two are the same for the others.</summary>
    WoodAcross,
    WoodUp,
    WoodBack,

    /// <summary>Walls and boards with a thick coat of paint, which shows the brush.</summary>
    Coat,

    /// <summary>Metal that has been in use.</summary>
    Iron,
    Ribbon,
}
