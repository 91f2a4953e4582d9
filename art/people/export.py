"""Makes Blender objects of a figure and its clips, and writes them as one .glb."""
import os
from math import cos, sin, sqrt

import bpy
from mathutils import Color, Quaternion, Vector
from mathutils.bvhtree import BVHTree

from .posing import solve

FRAMES_A_SECOND = 30
TRIANGLE_BUDGET = 5000
SHADE_RAYS, SHADE_REACH, DEEPEST_SHADE = 48, 0.12, 0.55
GOLDEN_ANGLE = 2.39996


def export(figure, clips, path):
    triangles = sum(len(face) - 2 for face in figure.faces)
    if triangles > TRIANGLE_BUDGET:
        raise ValueError(f"{figure.name} has {triangles} triangles")
    bpy.ops.wm.read_factory_settings(use_empty=True)
    bpy.context.scene.render.fps = FRAMES_A_SECOND
    rig = _rig(figure)
    _body(figure, rig)
    for name, (seconds, motion) in clips.items():
        _record(figure, rig, name, seconds, motion)
    path.parent.mkdir(parents=True, exist_ok=True)
    draft = path.with_suffix(".draft.glb")
    bpy.ops.export_scene.gltf(filepath=str(draft), export_texcoords=False, export_force_sampling=False)
    os.replace(draft, path)
    print(f"{figure.name}: {triangles} triangles, {len(figure.bones)} bones")


def _add(name, data):
    added = bpy.data.objects.new(name, data)
    bpy.context.collection.objects.link(added)
    return added


def _rig(figure):
    rig = _add(figure.name, bpy.data.armatures.new(figure.name))
    bpy.context.view_layer.objects.active = rig
    bpy.ops.object.mode_set(mode="EDIT")
    for name, bone in figure.bones.items():
        made = rig.data.edit_bones.new(name)
        made.head, made.tail = bone.head, bone.tail
        made.parent = rig.data.edit_bones[bone.parent] if bone.parent else None
    bpy.ops.object.mode_set(mode="OBJECT")
    rig.animation_data_create()
    return rig


def _body(figure, rig):
    mesh = bpy.data.meshes.new("Body")
    mesh.from_pydata(figure.points, [], figure.faces)
    mesh.use_auto_smooth = True
    mesh.auto_smooth_angle = 1.3
    mesh.polygons.foreach_set("use_smooth", [True] * len(mesh.polygons))
    colours = mesh.color_attributes.new("Color", "FLOAT_COLOR", "POINT")
    for point, code, shade in zip(colours.data, figure.colours, _shades(figure, mesh)):
        colour = Color([channel / 255 for channel in bytes.fromhex(code)]).from_srgb_to_scene_linear()
        point.color = (*(colour * shade), 1)
    mesh.color_attributes.active_color = colours
    mesh.color_attributes.render_color_index = 0
    material = bpy.data.materials.new("Person")
    material.diffuse_color = (1, 1, 1, 1)
    material.use_backface_culling = True
    mesh.materials.append(material)
    body = _add("Body", mesh)
    body.parent = rig
    body.modifiers.new("Skin", "ARMATURE").object = rig
    groups = {name: body.vertex_groups.new(name=name) for name in figure.bones}
    for vertex, weights in enumerate(figure.weights):
        for name, weight in weights.items():
            groups[name].add([vertex], weight, "REPLACE")


def _shades(figure, mesh):
    """How much of the sky each vertex sees. Short rays, so that only creases darken and limbs leave no marks."""
    tree = BVHTree.FromPolygons(figure.points, figure.faces)
    spreads = [(sqrt((ray + 0.5) / SHADE_RAYS), ray * GOLDEN_ANGLE) for ray in range(SHADE_RAYS)]
    rays = [Vector((spread * cos(angle), spread * sin(angle), sqrt(1 - spread ** 2))) for spread, angle in spreads]
    shades = []
    for vertex in mesh.vertices:
        start, turn = vertex.co + vertex.normal * 0.004, vertex.normal.to_track_quat("Z", "Y")
        blocked = sum(tree.ray_cast(start, turn @ ray, SHADE_REACH)[0] is not None for ray in rays)
        shades.append(1 - (1 - DEEPEST_SHADE) * blocked / SHADE_RAYS)
    return shades


def _record(figure, rig, name, seconds, motion):
    action = rig.animation_data.action = bpy.data.actions.new(name)
    frames = round(seconds * FRAMES_A_SECOND)
    for frame in range(frames + 1):
        turns, shift = solve(figure, motion(frame / frames))
        for bone in rig.pose.bones:
            rest = bone.bone.matrix_local.to_quaternion()
            inherited = turns[bone.parent.name] if bone.parent else Quaternion()
            local = rest.inverted() @ inherited.inverted() @ turns[bone.name] @ rest
            local.make_compatible(bone.rotation_quaternion)
            bone.rotation_quaternion = local
            bone.keyframe_insert("rotation_quaternion", frame=frame)
            if not bone.parent:
                bone.location = rest.inverted() @ shift
                bone.keyframe_insert("location", frame=frame)
    for curve in action.fcurves:
        for key in curve.keyframe_points:
            key.interpolation = "LINEAR"
    rig.animation_data.action = None
    track = rig.animation_data.nla_tracks.new()
    track.name = name
    track.strips.new(name, 0, action)
