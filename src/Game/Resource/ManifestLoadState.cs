/*
 * Tracks the loading of the manifests; a failed attempt returns from LOADING to NOT_LOADED.
 */
namespace DEZidaz;

public enum ManifestLoadState
{
    NOT_LOADED,
    LOADING,
    LOADED,
}
